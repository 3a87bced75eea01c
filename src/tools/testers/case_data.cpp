#include "tools/testers/case_data.h"

#include "account/login/login_manager.h"
#include "tools/development/development_settings.h"
#include "tools/harness/test_data_sets.h"

namespace Kelmo::TDD {

AudioModel AudioOf(const Tester& tester, const Json& data) {
    const std::string url = TextAt(data, "audio_url");
    return {url, TextAt(data, "audio_text"), tester.CachedClip(url), TextAt(data, "skin_code")};
}

Ref<App::Mission::ContentModel> ContentOf(const Tester& tester, const Json& data) {
    const auto content = tester.Modelize<App::Mission::ContentModel>(data);
    content->audio_url_clip = tester.CachedClip(content->audio_url);
    content->image_url_sprite = tester.CachedImage(content->image_url);
    return content;
}

Ref<ButtonModel> ButtonOf(std::string text, std::string_view command) {
    const auto button = Make<ButtonModel>();
    button->text = std::move(text);
    button->command = command;
    return button;
}

Ref<Sprite> Art(const Tester& tester, const std::string& name) {
    return tester.node->stage.Shared<Sprites>().Get(name);
}

Ref<AudioClip> SampleClip(const Tester& tester) {
    Stage& stage = tester.node->stage;
    return stage.assets.Get<AudioModelSet>("AudioData")->At(0, stage).clip;
}

void LogInForTests(ObjectGraph& graph) {
    const Ref<DevelopmentSettings> settings = graph.Get<DevelopmentSettings>();
    graph.Get<ILoginManager>()->LoginUser(settings->testUsername, settings->testPassword);
}

}  // namespace Kelmo::TDD
