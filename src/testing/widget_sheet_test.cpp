#include "engine/text/input_field.h"
#include "home/levels/mission_progress_bar.h"
#include "questions/drag/question_media_items.h"
#include "questions/tiles/answer_tile.h"
#include "questions/tiles/audio_button_bevel.h"
#include "testing/test_app.h"
#include "ui/buttons/the_button.h"
#include "ui/dropdown/the_dropdown_expanded.h"
#include "ui/widgets/progress_bar.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// The tag is the button's skin and, after a colon, its state.
void Fill(TheButton& button) {
    const auto model = Make<ButtonModel>();
    model->text = button.node->name;
    model->skin_code = button.node->tag.substr(0, button.node->tag.find(':'));
    button.ApplyModel(model);
}

void Fill(BevelButton& button) {
    const std::string& tag = button.node->tag;
    if (tag.ends_with(":off")) button.SetInteractable(false);
    if (tag.ends_with(":pressed")) button.node->Get<BevelAnimator>()->SetState(ButtonStates::Pressed, -15, 0, {});
}

void Fill(ProgressBar& bar) { bar.UpdateProgress(std::stof(bar.node->tag)); }

void Fill(TheDropdownItem& row) {
    const auto option = Make<TheDropdown::OptionData>();
    option->text = row.node->name;
    option->selected = row.node->tag == "chosen";
    row.ApplyModel(option);
}

void Fill(App::Components::MissionProgressBar& bar) {
    const auto mission = Make<App::Mission::MissionTrainerModel>();
    mission->show_chest = true;
    for (const char* state : {"completed", "in-progress", "locked", "locked"}) {
        const auto quiz = Make<App::Mission::QuizModel>();
        quiz->level = std::to_string(mission->quizzes.size() + 1);
        quiz->state = state;
        mission->quizzes.push_back(quiz);
    }
    bar.ApplyModel(mission, App::Components::MissionProgressBar::State::Default, nullptr);
}

void Fill(InputField& field) {
    if (field.node->tag != "typing") return;
    field.SetValue("Noor");
    field.Focus();
}

void Fill(AudioButtonBevel& speaker) {
    if (speaker.node->tag == "speaking") speaker.Play();
}

void Fill(App::Mission::QuestionMediaDragItem& card) { card.Appear(); }

void Fill(AnswerTile& tile) {
    tile.Words()->ApplyModel("fiets");
    tile.Reset();
    const std::string& tag = tile.node->tag.empty() ? tile.node->Parent()->tag : tile.node->tag;
    if (tag == "several" || tag == "pickedOfSeveral") tile.ShowAsOneOfSeveral();
    if (tag == "picked" || tag == "pickedOfSeveral" || tag == "wrong" || tag == "neutral") tile.ShowPicked(true);
    if (tag == "right") tile.ShowRight();
    if (tag == "wrong") tile.ShowWrong();
    if (tag == "missed") tile.ShowMissed();
    if (tag == "unused") tile.ShowUnused(0.3f);
    if (tag == "neutral") tile.ShowNeutral();
    if (tag == "heard") tile.ShowHeard(true);
}

void ShowTones(TestApp& app, Node& row) {
    const KelmoColors& colors = *app.graph.Get<KelmoColors>();
    const auto add = [&](const char* name, Color ink) {
        const Ref<Node> tone = app.templates.Instantiate("sheet_tone", row);
        tone->Get<Picture>()->color = colors.GetColor(row.tag + name);
        const Ref<Text> label = tone->GetBelow<Text>();
        label->text = name;
        label->color = ink;
    };
    for (const char* light : {"Ultralight", "Light", "Secondary", "SecondaryDark", "Neon"})
        add(light, colors.GetColor(row.tag + "VeryDark"));
    for (const char* dark : {"Primary", "PrimaryDark", "Dark", "VeryDark"}) add(dark, Color());
}

template <class... Widgets>
void FillAll(Node& sheet) {
    const auto fill = [](const auto& widgets) {
        for (const auto& widget : widgets) Fill(*widget);
    };
    (fill(sheet.GetAllBelow<Widgets>()), ...);
}

TEST(WidgetSheet, ShowsEveryWidget) {
    TestApp app({1920, 5930});
    const Ref<Node> sheet = app.Open("widget_sheet");
    for (const Ref<Node>& row : sheet->Children())
        if (row->name == "tones") ShowTones(app, *row);
    FillAll<TheButton, BevelButton, ProgressBar, TheDropdownItem, App::Components::MissionProgressBar>(*sheet);
    FillAll<App::Mission::QuestionMediaDragItem>(*sheet);
    app.Step(60);
    FillAll<InputField, AudioButtonBevel, AnswerTile>(*sheet);  // these change as they are looked at
    app.Step(24);
    app.SavePicture("widgets");
    for (const Ref<Node>& row : sheet->Children())
        for (const Ref<Node>& widget : row->Children())
            EXPECT_TRUE(sheet->rect.Contains(widget->Bounds().min) && sheet->rect.Contains(widget->Bounds().max))
                << row->name << "." << widget->name << " does not fit on the sheet";
}

}  // namespace
}  // namespace Kelmo
