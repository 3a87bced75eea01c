#include "engine/window/window.h"

int main() {
    using namespace Engine;
    Stage stage({540, 960});
    stage.screen.reference = {1080, 1920};
    Window window(stage, "Kelmo", {540, 960});
    window.Run();
}
