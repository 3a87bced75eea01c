// Asks the scene's veil to hide the world and to show it again. Without a veil nothing happens, and nobody is called.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class FadeToBlackController : public Service {
public:
    using Service::Service;

    void FadeToBlack(const std::function<void()>& callback = nullptr) { OnFadeToBlack(callback); }
    void FadeOut() { OnFadeOut(); }
    void Dim(bool on) { OnDim(on); }  // for what is built above the world

    Event<const std::function<void()>&> OnFadeToBlack;
    Event<> OnFadeOut;
    Event<bool> OnDim;
    Event<> OnVeilTapped;  // beside what lies above it
};

}  // namespace Kelmo::Junior
