// What the main scene gives to all widgets: skins, colours, pictures, texts in English, how old the child is,
// and what device the window's size belongs to.
#pragma once

#include "core/builders/screen_contracts.h"
#include "core/bus.h"
#include "core/i18n/babel.h"
#include "engine/scene/stage.h"
#include "ui/images/image_set.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo {

class TestLooks : public Object,
                  public ISegmentationProvider,
                  public IImageSetManager,
                  public IScreenTemplateChooser,
                  public ILocaleManager,
                  public ITranslationProvider {
    DESCRIBED
public:
    TestLooks(Stage& stage, const Ref<Bus>& bus) : stage(stage), bus(bus) {}

    SegmentsEnum GetCurrentSegmentation() const override { return segment; }
    void SwitchSegmentation(SegmentsEnum, std::function<void()> callback, float transitionDuration) override;
    Ref<ImageSet> CurrentImageSet() const override { return stage.assets.Get<ImageSet>("image_set"); }
    Ref<Sprite> operator[](ImagesEnum key) const override {
        return stage.Shared<Sprites>().Get((*CurrentImageSet())[key]);
    }

    ScreenSize WhichOne() const override {
        const Vec2 window = stage.screen.pixels;
        return std::min(window.x, window.y) < 1920 ? ScreenSize::Size_9x16 : ScreenSize::Size_3x4;
    }

    KelmoLocale Locale() const override { return KelmoLocale::en_US; }
    bool IsFirstTime() const override { return false; }
    void ChangeLocale(KelmoLocale) override {}
    Ref<LanguageAsset> GetTranslations(KelmoLocale) override { return nullptr; }

private:
    template <class Interface>
    Ref<Interface> Self() { return Ref<TestLooks>(*this); }
    bool IsTablet() { return WhichOne() == ScreenSize::Size_3x4; }
    bool IsLandscape() { return stage.screen.pixels.x > stage.screen.pixels.y; }
    Ref<SkinSetData> Skins() { return stage.assets.Get<SkinSetData>("skins"); }
    Ref<KelmoColors> Colors() { return stage.assets.Get<KelmoColors>("palette"); }

    Stage& stage;
    const Ref<Bus> bus;
    SegmentsEnum segment = SegmentsEnum::junior;
};

}  // namespace Kelmo
