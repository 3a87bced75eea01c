#include "core/audio/audio_signals.h"
#include "net/assets/cache_names.h"
#include "questions/tiles/audio_button.h"
#include "questions/tiles/audio_button_bevel.h"
#include "tools/testers/case_data.h"
#include "tools/testers/testers.h"
#include "ui/buttons/action_button.h"
#include "ui/buttons/command_buttons.h"
#include "ui/buttons/kelmo_button.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/dropdown/the_dropdown.h"
#include "ui/widgets/slider_pro.h"

namespace Kelmo::TDD {

class ux_ActionButton : public ComponentTesterV2 {
    DESCRIBED

    void AfterAwake() override {}
    void OnStarted() override {
        logger->Debug("---Start");
        Slot<ActionButton>("actionButton_default").ApplyModel(ButtonOf("Continue"));
        Slot<ActionButton>("actionButton_primary").ApplyModel(ButtonOf("Login"));
        Slot<LabelButton>("label").ApplyModel(ButtonOf("About Kelmo"));
    }
};

DESCRIBE(ux_ActionButton, extends<ComponentTesterV2>())

class ux_AudioFX : public BehaviourV2 {
    DESCRIBED

    void OnClickStart() {
        bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://landing/jump-up-1");
        bus->Publish(AudioSignals::cmd_Music_Play, "sfx://music/menu");
    }
};

DESCRIBE(ux_AudioFX, action<&T::OnClickStart>())

static void ApplyDownloadedAudio(Tester& tester, const Json& data) {
    const Ref<IAudioDownloader> cache = tester.Injected<IAudioDownloader>(CacheNames::Default);
    const AudioModel asked = AudioOf(tester, data);
    cache->Download(Make<Batch>(std::vector{asked.audio_url}, Guarded(tester, [&tester, cache, asked] {
        SmartLogger::GetLogger("Kelmo.TDD.ux_AudioButton").Debug("OnBatchDownload complete");
        AudioModel model = asked;
        model.clip = cache->GetAudioClip(model.audio_url);
        tester.Subject<AudioButton>().ApplyModel(model);
    })));
}

static void ApplyAudio(Tester& tester, const Json& data) {
    tester.Subject<AudioButtonBevel>().ApplyModel(AudioOf(tester, data));
}

static void StretchAudioButton(Tester& tester, const Json& data) {
    constexpr float stretchedButtonSize = 960;
    tester.node->Find("subject")->SetLength(&Vec2::x, stretchedButtonSize);
    ApplyAudio(tester, data);
    tester.Subject<BevelSkinner>().ApplyModel(TextAt(data, "skin_code"));
}

static void ApplyButtonContent(Tester& tester, const Json& data) {
    const Ref<ButtonModel> model = tester.Modelize<ButtonModel>(data);
    if (data.contains("imageEnum2"))
        model->imageEnum = FindValue<ImagesEnum>(TextAt(data, "imageEnum2")).value_or(ImagesEnum{0});
    tester.Subject<KelmoButtonContent>().ApplyModel(model);
}

static void ClickButton(Tester& tester, const Json&) {
    KelmoButton& button = tester.Subject<KelmoButton>();
    if (button.Interactable()) button.onClick()();
}

static void SetInteractable(Tester& tester, const Json& data) {
    const Json wanted = data.value("interactable", Json());
    tester.Subject<KelmoButton>().SetInteractable(wanted == true || wanted == "true");
}

static void ApplyDropdown(Tester& tester, const Json& data) {
    TheDropdown::Options options;
    for (const Json& entry : data.value("options", Json::array()))
        options.emplace_back(Make<TheDropdown::OptionData>())->text = TextAt(entry, "text");
    tester.Subject<TheDropdown>().ApplyModel(std::move(options), ValueAt(data, "index", 0));
}

static void OpenDropdown(Tester& tester, const Json&) { tester.Subject<TheDropdown>().SetToggle(true); }

static void SetSlider(Tester& tester, const Json& data) { tester.Subject<SliderPro>().SetValue(data.at("value")); }

TesterTable ButtonTesters() {
    return {"buttons", {
        OwnClass("ux_ActionButton", "ux_action_buttons"),
        TesterRow{"ux_CTButton", "kelmo_button size=480,132", ApplyButtonContent,
                  {{"Click", ClickButton}, {"SetInteractable", SetInteractable}}}.Photographed().Segmented(),
        TesterRow{"ux_NextButton", "icon_tile icon.sprite=icons/next\nBevelSkinner skin=cta_orange",
                  AsBuilt}.Photographed(),
        TesterRow{"ux_KelmoSwitch", "size=400,92\noff: switch position=-116,0\non: switch position=116,0\n"
                                    "    TheSwitch on=true", AsBuilt}.Photographed(),
        TesterRow{"ux_Slider", "settings_slider size=800,132 icon.active=false", SetSlider}.Photographed(),
        TesterRow{"ux_AudioButtonBevel", "audio_button", ApplyAudio}.Photographed(),
        {"ux_AudioButtonRoundedCorners", "audio_button\nDynamicCorners", ApplyAudio, {{"Stretch", StretchAudioButton}}},
        {"ux_AudioButton", "ux_audio_button", ApplyDownloadedAudio},
        {"ux_TreeWayQPlaceholder", "size=600,400\nPicture sprite=kelmo/points fit=Inside\nGenericButton", AsBuilt},
        OwnClass("ux_AudioFX", "tool_button label.text=Start\nToolControl calls=OnClickStart"),
        TesterRow{"ux_Dropdown", "ux_dropdown", ApplyDropdown, {{"Open", OpenDropdown}}}.Photographed(),
    }};
}

}  // namespace Kelmo::TDD
