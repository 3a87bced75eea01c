// A picture and a few words that the server wants the child to see.
#pragma once

#include "engine/text/text.h"
#include "home/content/home_widget_model.h"
#include "ui/images/content_image.h"

namespace Kelmo {

class InfoWidgetModel : public App::Mission::HomeWidgetModel {
    DESCRIBED
public:
    explicit InfoWidgetModel(const Ref<Bus>& bus) : HomeWidgetModel(bus) { bus->Register(*this); }
    static DataSpec ProvideSpec();

    std::string title, image_url;
};

class InfoWidget : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel();

private:
    void OnEnabled() override { ApplyModel(); }

    Ref<InfoWidgetModel> model;
    Ref<Text> title;
    Ref<ContentImage> image;
};

}  // namespace Kelmo
