// Small components for those who dress up a level, or try one out by itself.
#pragma once

#include "core/engine.h"
#include "engine/models/models.h"
#include "engine/text/text.h"
#include "engine/world/world_camera.h"

namespace Kelmo::Runner {

// Keeps a sign upright and turned to the camera called "3D Camera".
class KelmoBillboard : public Component {
    DESCRIBED
    void OnStarted() override;
    void OnUpdate(float) override;

    bool isFlipped = false;
    int sign = 1;
    Ref<WorldCamera> target;
};

// For animations: `call setTextfield "3"`.
class TextfieldSetter : public Component {
    DESCRIBED
    void setTextfield(const std::string& value) { node->Get<Text>()->text = value; }
};

class TextfieldTargetedSetter : public Component {
    DESCRIBED
    void setTextfield(const std::string& value) { TextTargetOne->Get<Text>()->text = value; }

    Ref<Node> TextTargetOne;
};

// Puts a copy of a template at each of its spawners, turned as they are, but in its own size.
class SimpleBuilder3D : public Component {
    DESCRIBED
    void OnCreated() override;

    std::vector<Ref<Node>> spawners;
    std::string decoration;
};

class Levelselector : public Component {
    DESCRIBED
public:
    void LoadLevel();  // in place of its siblings and of the menu

private:
    void OnCreated() override { levelLaunch->SetActive(false); }

    Ref<Node> levelLaunch, canvas;
};

class ButtonRetryManager : public Component {
    DESCRIBED
public:
    void Click();  // loads its scene anew
};

// Gives the camera here or below a sky.
class SkyboxAssigner : public Component {
    DESCRIBED
    void OnStarted() override;

    ModelHandle theMaterial;  // with a part called "sky"
    Ref<WorldCamera> theCamera;
    Ref<Node> theSkybox;
};

// The runner measures neither.
class MemoryProfiler : public Component {
    DESCRIBED
public:
    std::string GetCurrentCpuUsage() const { return {}; }
    std::string GetAvailableRAM() const { return {}; }
};

}  // namespace Kelmo::Runner
