#include "engine/window/input.h"

#include "engine/scene/game_keys.h"

#include <SDL.h>

namespace Engine {

Input::Input(Stage& stage) : stage(stage) {
    stage.keyboard.copy = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
}

void Input::Handle(const SDL_Event& event, float pixelsPerPoint) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
        case SDL_MOUSEMOTION:
        case SDL_MOUSEWHEEL: return HandleMouse(event, pixelsPerPoint);
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION: return HandleFinger(event);
        case SDL_KEYDOWN: HandleKey(event.key); [[fallthrough]];
        case SDL_KEYUP: return HandleGameKey(event.key);
        case SDL_TEXTINPUT: return HandleText(event.text.text);
    }
}

void Input::HandleMouse(const SDL_Event& event, float pixelsPerPoint) {
    const auto at = [&](int x, int y) {
        return stage.screen.ToStage(Vec2{static_cast<float>(x), static_cast<float>(y)} * pixelsPerPoint);
    };
    if (event.type == SDL_MOUSEMOTION) return stage.pointers.Move(0, at(event.motion.x, event.motion.y));
    if (event.type == SDL_MOUSEWHEEL) {
        const SDL_MouseWheelEvent& wheel = event.wheel;
        return stage.pointers.Scroll(0, at(wheel.mouseX, wheel.mouseY), {wheel.preciseX, wheel.preciseY});
    }
    if (event.button.button != SDL_BUTTON_LEFT) return;
    const Vec2 place = at(event.button.x, event.button.y);
    event.type == SDL_MOUSEBUTTONDOWN ? stage.pointers.Press(0, place) : stage.pointers.Release(0, place);
}

void Input::HandleFinger(const SDL_Event& event) {
    const SDL_TouchFingerEvent& finger = event.tfinger;
    const Vec2 place = stage.screen.ToStage({finger.x * stage.screen.pixels.x, finger.y * stage.screen.pixels.y});
    const int number = NumberOf(finger.fingerId);
    if (event.type == SDL_FINGERDOWN) return stage.pointers.Press(number, place);
    if (event.type == SDL_FINGERMOTION) return stage.pointers.Move(number, place);
    stage.pointers.Release(number, place);
    std::erase(fingers, std::pair(std::int64_t(finger.fingerId), number));
}

// The platform's own numbers are any; ours count from 0 and are used again.
int Input::NumberOf(std::int64_t finger) {
    const auto known = std::ranges::find(fingers, finger, &decltype(fingers)::value_type::first);
    if (known != fingers.end()) return known->second;
    int number = 0;
    while (std::ranges::find(fingers, number, &decltype(fingers)::value_type::second) != fingers.end()) ++number;
    fingers.emplace_back(finger, number);
    return number;
}

void Input::ShowKeyboard() const {
    const bool isWanted = stage.keyboard.isWanted;
    if (!SDL_HasScreenKeyboardSupport() || isWanted == (SDL_IsTextInputActive() == SDL_TRUE)) return;
    isWanted ? SDL_StartTextInput() : SDL_StopTextInput();
}

static std::string Clipboard() {
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text.get();
}

// Only text fields want a held key again and again: in a game, its second digit would be a wrong answer.
void Input::HandleText(const char* text) {
    if (!std::exchange(isKeyRepeating, false) || stage.keyboard.isWanted) stage.keyboard.Type(text);
}

void Input::HandleGameKey(const SDL_KeyboardEvent& event) {
    using enum GameKey;
    static constexpr std::pair<SDL_Keycode, GameKey> keys[] = {
        {SDLK_LEFT, Left}, {SDLK_a, Left},    {SDLK_RIGHT, Right}, {SDLK_d, Right},     {SDLK_UP, Up},
        {SDLK_w, Up},      {SDLK_DOWN, Down}, {SDLK_s, Down},      {SDLK_SPACE, Space},
    };
    for (const auto& [code, key] : keys)
        if (code == event.keysym.sym) stage.Shared<GameKeys>().Set(key, event.type == SDL_KEYDOWN);
}

void Input::HandleKey(const SDL_KeyboardEvent& event) {
    static constexpr struct {
        SDL_Keycode code;
        Key key;
        bool withControl = false;
    } keys[] = {
        {SDLK_RETURN, Key::Enter},         {SDLK_KP_ENTER, Key::Enter},
        {SDLK_TAB, Key::Tab},              {SDLK_BACKSPACE, Key::Backspace},
        {SDLK_DELETE, Key::Delete},        {SDLK_LEFT, Key::Left},
        {SDLK_RIGHT, Key::Right},          {SDLK_UP, Key::Up},
        {SDLK_DOWN, Key::Down},            {SDLK_HOME, Key::Home},
        {SDLK_END, Key::End},              {SDLK_ESCAPE, Key::Back},
        {SDLK_AC_BACK, Key::Back},         {SDLK_a, Key::SelectAll, true},
        {SDLK_c, Key::Copy, true},         {SDLK_x, Key::Cut, true},
        {SDLK_v, Key::Paste, true},
    };
    isKeyRepeating = event.repeat;
    const bool shift = event.keysym.mod & KMOD_SHIFT, control = event.keysym.mod & KMOD_CTRL;
    for (const auto& [code, key, withControl] : keys) {
        if (code != event.keysym.sym || (withControl && !control)) continue;
        if (isKeyRepeating && key == Key::Enter) continue;  // a second one would agree to what nobody has read
        stage.keyboard.Press({key, key == Key::Paste ? Clipboard() : "", shift, control});
    }
}

}  // namespace Engine
