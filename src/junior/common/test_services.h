// The edition's services without any of its scenes, and what they log.
#pragma once

#include "engine/http/url.h"
#include "junior/client/user_manager_api_controller.h"
#include "testing/real_app.h"

namespace Kelmo::Junior {

class ServicesApp : public RealApp {
public:
    explicit ServicesApp(Outside& outside) : RealApp(outside, {.window = {1280, 800}}) {
        stage.templates.Add("scene_kelmo_jr", "scene_kelmo_jr:\n    audio: junior_audio");
        Console::written.Add(*ears, [this](const ConsoleLine& line) { logged.append(line.text) += '\n'; });
        LogIn("noor", "kikker", "kelmo_junior");
        stage.screen.reference = {1536, 960};
        Step(2);
    }

    template <class T>
    T& Use() {
        return Junior::Use<T>(stage);
    }

    void FetchToken() {
        Use<UserManagerApiController>().FetchUser();
        Until([&] { return Use<UserModelController>().HasUserModel(); }, 60);
    }

    void Wait(float seconds) { Step(static_cast<int>(std::lround(seconds * 60))); }
    bool HasLogged(std::string_view words) const { return logged.find(words) != logged.npos; }

    std::vector<HttpRequest> SentTo(std::string_view ending) const {
        std::vector<HttpRequest> sent = network->sent;
        std::erase_if(sent, [&](const HttpRequest& request) { return !request.url.ends_with(ending); });
        return sent;
    }

    void Answer(const std::string& path, int status, int times, const std::string& body = "") {
        using Fault = Backend::Fault;
        backend.Misbehave({.path = path, .count = times, .kind = Fault::Kind::Answer, .status = status, .body = body});
    }

private:
    std::string logged;
    const Ref<RefTarget> ears = Make<RefTarget>();
};

}  // namespace Kelmo::Junior
