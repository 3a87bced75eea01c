// The screens of the demo's steps, and that for a guest's parents.
#include "core/builders/list_builder.h"
#include "engine/scene/setting.h"
#include "engine/text/text.h"
#include "home/content/guided_demo_models.h"
#include "navigation/screen_interfaces.h"
#include "net/storage/player_pref_manager.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/contracts.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/images/content_image.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Mission {

// A picture with a title and a few sentences.
class DemoCard : public Component {
    DESCRIBED
public:
    void Show(const std::string& imageUrl, const std::string& heading, const std::string& words) {
        image->ApplyModel(imageUrl);
        title->text = heading;
        description->text = words;
    }

private:
    Ref<ContentImage> image;
    Ref<Text> title, description;
};

DESCRIBE(DemoCard, child<&T::image>(), child<&T::title>(), child<&T::description>())

class GuidedDemoExplanationScreen : public RouteScreen {
    DESCRIBED

    void ApplyModel(const Ref<GuidedDemoExplanationModel>& step) {
        card->Show(step->image_url, Addressed(step->title), step->description);
        ShowButton(*ctaButton, *step, 0, "kelmo_jr_cta");
        ShowButton(*ctbButton, *step, 1, "kelmo_jr_ctb");
    }

    std::string Addressed(std::string title) const {
        const std::string name = preferences->GetKeyStringValue(PlayerPrefManager::KEY_GUEST_NAME);
        const auto fill = [&](std::string_view gap) {
            for (std::size_t at = title.find(gap); at != title.npos; at = title.find(gap, at + name.size()))
                title.replace(at, gap.size(), name);
        };
        if (name.empty()) fill(" <username>");
        fill("<username>");
        return title;
    }

    static void ShowButton(KelmoButtonContent& button, const GuidedDemoStepModel& step, std::size_t index,
                           const char* skin) {
        button.node->SetActive(index < step.routes.size());
        if (index >= step.routes.size()) return;
        const auto model =
            ButtonFor(step.routes[index]->button_text, SignalsGuidedDemo::cmd_NextStep, step.routes[index]);
        model->skin_code = skin;
        button.ApplyModel(model);
    }

    Ref<PlayerPrefManager> preferences;
    Ref<DemoCard> card;
    Ref<KelmoButtonContent> ctaButton, ctbButton;
};

DESCRIBE(GuidedDemoExplanationScreen,
    inject<&T::preferences>(),
    child<&T::card>(), child<&T::ctaButton>(), child<&T::ctbButton>(),
    applies<&T::ApplyModel>())

class ListItem : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<GuidedDemoButtonModel>& choice) {
        model = choice;
        image->ApplyModel(choice->image_url);
        node->Get<BevelSkinner>()->ApplyModel(choice->skin_code);
        text->text = choice->button_text;
        text->color = node->Get<BevelSkinner>()->Skin()->VeryDark();
    }

private:
    void AfterAwake() override {
        node->Get<IButton>()->onClick.Add(*this, [this] { bus->Publish(SignalsGuidedDemo::cmd_NextStep, model); });
    }

    Ref<ContentImage> image;
    Ref<Text> text;
    Ref<GuidedDemoButtonModel> model;
};

DESCRIBE(ListItem, child<&T::image>(), child<&T::text>("label"))

class GuidedDemoListScreen : public RouteScreen {
    DESCRIBED

    void ApplyModel(const Ref<GuidedDemoListModel>& step) {
        title->text = step->title;
        choices->Ensure(step->routes.size());
        for (std::size_t i = 0; i < step->routes.size(); ++i)
            choices->Resolve<ListItem>(i)->ApplyModel(step->routes[i]);
    }

    Ref<Text> title;
    Ref<ListBuilder> choices;
};

DESCRIBE(GuidedDemoListScreen, child<&T::title>(), child<&T::choices>(), applies<&T::ApplyModel>())

class DemoParentExplanationScreen : public RouteScreen {
    DESCRIBED

    void ApplyModel(const Ref<DemoParentExplanationScreenModel>& page) {
        card->Show(page->image_url_mobile, page->title, page->text);
    }

    Ref<DemoCard> card;
};

DESCRIBE(DemoParentExplanationScreen, child<&T::card>(), applies<&T::ApplyModel>())

}  // namespace Kelmo::App::Mission
