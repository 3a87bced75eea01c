#include "minigames/catapult/game/displays.h"

#include "engine/scene/setting.h"

namespace Kelmo::Catapult {

DESCRIBE(CansDisplayTypeController, property<&T::myCamera, &T::baseCan>(), child<&T::canContainer>("can-container"))
DESCRIBE(BoardsDisplayTypeController, property<&T::myCamera, &T::_targets>())
DESCRIBE(PanelsDisplayTypeController, property<&T::myCamera, &T::catapultPanelMoveHolder>())
DESCRIBE(CatapultPanelMoveHolder,
    child<&T::startPoint>("belt-start"), child<&T::endPoint>("belt-end"),
    property<&T::panelTargetTemplate, &T::panelMargin, &T::panelScale, &T::panelMoveSpeed>())

static constexpr float rowHeight = 1.15f;  // of cans

template <class Target>
static void FitLabels(const std::vector<Ref<Target>>& targets, float largest) {
    std::vector<Ref<Text>> labels;
    for (const Ref<Target>& target : targets)
        if (target->node->IsSwitchedOn()) labels.push_back(target->label);
    UseSmallestSize(labels, largest);
}

template <class Target>
static void KnockAwayWrong(const std::vector<Ref<Target>>& targets, auto directionOf) {
    for (const Ref<Target>& target : targets)
        if (target->node->IsSwitchedOn() && !target->GetCorrectTarget() && !target->HasFallen())
            target->KnockAway(directionOf(*target->node));
}

static void DropIn(Component& display, Node& target) {
    const float height = target.position.y;
    target.position.y += dropHeight;
    display.Animate().Append(To<&Node::position, &Vec2::y>(target, height, dropSeconds, ease::InQuad));
}

// ---- cans ----

void CansDisplayTypeController::ApplyModel(const ChoiceQuestionModel& model) {
    SpawnMissingTargets(model.answers.size());
    for (std::size_t i = 0; i < targets.size(); ++i) {
        CanCatapultTarget& can = *targets[i];
        can.node->SetActive(i < model.answers.size());
        if (!can.node->IsSwitchedOn()) continue;
        can.SetModel(model.answers[i]);
        can.label->text = model.answers[i]->AnsweredText();
        can.label->color = can.originTextColor;
    }
    ReorganizeCans(model.answers.size());
    FitLabels(targets, 160);
}

void CansDisplayTypeController::SpawnMissingTargets(std::size_t count) {
    while (targets.size() < count) {
        const Ref<Node> made = node->stage.templates.Instantiate(baseCan, *canContainer);
        CanCatapultTarget& can = *made->Get<CanCatapultTarget>();
        can.label = MakeLabel(*made);
        can.OnSetColor.Add(*this, [&can](Color color) { can.label->color = color; });
        can.hit.Add(*this, [this, &can] { can.GetCorrectTarget() ? LeaveOnly(can) : DropCansAbove(can); });
        targets.push_back(can);
    }
}

Ref<Text> CansDisplayTypeController::MakeLabel(Node& can) {
    const Ref<Node> studio = node->stage.templates.Instantiate("catapult_can_label", *node);
    studio->position.x -= 10 * static_cast<float>(targets.size());
    WorldCamera& renderCamera = *studio->GetBelow<WorldCamera>();
    renderCamera.target = std::make_shared<RenderTarget>(256, 256, false);
    can.GetBelow<ModelInstance>()->submeshes.at(1).material.picture = renderCamera.target->texture;
    return studio->GetBelow<Text>();
}

void CansDisplayTypeController::ReorganizeCans(std::size_t count) {
    std::size_t rows = 0;
    while (rows * (rows + 1) / 2 < count) ++rows;
    for (std::size_t row = 0, can = 0; row < rows; ++row)
        for (std::size_t place = 0; place < rows - row && can < count; ++place) {
            const float x = static_cast<float>(place) - static_cast<float>(rows - row - 1) / 2;
            Node& placed = *targets[can++]->node;
            placed.SetLocalPosition({x, rowHeight * static_cast<float>(row), 0});
            DropIn(*this, placed);
        }
}

void CansDisplayTypeController::LeaveOnly(const CanCatapultTarget& right) {
    const Vec3 place = right.node->LocalPosition();
    KnockAwayWrong(targets, [place](const Node& can) { return (can.LocalPosition() - place) * 0.5f + way::forward; });
    Settle(*right.node, {place.x, 0, place.z});
}

void CansDisplayTypeController::Settle(Node& can, Vec3 place) {
    Animate().Append(To<&Node::LocalPosition, &Node::SetLocalPosition>(can, place, 0.35f, ease::InQuad));
}

// The right one takes the place of the one that has carried it.
void CansDisplayTypeController::DropCansAbove(const CanCatapultTarget& hit) {
    const Vec3 place = hit.node->LocalPosition();
    for (const Ref<CanCatapultTarget>& can : targets) {
        const Vec3 away = can->node->LocalPosition() - place;
        if (away.y < 0.5f) continue;
        if (!can->GetCorrectTarget())
            can->KnockAway(away * 0.5f + way::forward);
        else if (away.Length() < 1.5f * rowHeight)
            Settle(*can->node, place);
    }
}

// ---- boards ----

void BoardsDisplayTypeController::OnCreated() {
    for (const Ref<BoardCatapultTarget>& board : _targets)
        board->hit.Add(*this, [this, &board = *board] {
            if (board.GetCorrectTarget()) KnockAwayWrong(_targets, [](const Node&) { return way::forward; });
        });
}

void BoardsDisplayTypeController::ApplyModel(const ChoiceQuestionModel& model) {
    for (std::size_t i = 0; i < _targets.size(); ++i) {
        _targets[i]->node->SetActive(i < model.answers.size());
        if (i >= model.answers.size()) continue;
        _targets[i]->ShowAnswer(model.answers[i]);
        DropIn(*this, *_targets[i]->node);
    }
    FitLabels(_targets, 100);
}

// ---- panels ----

std::vector<Ref<ICatapultTarget>> PanelsDisplayTypeController::Targets() const {
    const auto& panels = catapultPanelMoveHolder->GetCatapultTargets();
    return {panels.begin(), panels.end()};
}

void PanelsDisplayTypeController::ApplyModel(const ChoiceQuestionModel& model) {
    for (const Ref<ChoiceAnswerModel>& answer : model.answers) catapultPanelMoveHolder->AddOriginalPanel(answer);
    catapultPanelMoveHolder->BuildAllPanels();
}

void CatapultPanelMoveHolder::AddOriginalPanel(const Ref<ChoiceAnswerModel>& answer) {
    const Ref<Node> sample = node->stage.templates.Instantiate(panelTargetTemplate, *node);
    panelTargetBoxColliderSizeX = sample->Get<BoxCollider>()->size.x;
    panelTargetOriginalModels.push_back({panelTargetBoxColliderSizeX * panelScale.x, answer});
    sample->DestroyNow();
}

void CatapultPanelMoveHolder::BuildAllPanels() {
    const std::vector<CatapultPanelTargetModel>& originals = panelTargetOriginalModels;
    if (originals.empty()) return;
    float total = 0;
    for (const CatapultPanelTargetModel& original : originals) total += original.width + panelMargin;
    const float length = (endPoint->StagePosition() - startPoint->StagePosition()).Length();
    const auto count = static_cast<std::size_t>(length / (total / static_cast<float>(originals.size())));
    for (std::size_t i = 0; i < count; ++i) {
        const CatapultPanelTargetModel& original = originals[i % originals.size()];
        const float along = (original.width + panelMargin) * static_cast<float>(i);
        BuildPanel(original, startPoint->StagePosition() + way::forward * along);
    }
    FitLabels(targets, 170);
    Animate().Append(To<&CatapultPanelMoveHolder::above>(*this, 0, dropSeconds, ease::InQuad));
}

void CatapultPanelMoveHolder::BuildPanel(const CatapultPanelTargetModel& original, Vec3 place) {
    const Ref<Node> made = node->stage.templates.Instantiate(panelTargetTemplate, *node);
    made->SetStagePosition(place);
    made->SetStageRotation(Quaternion::FromEuler({0, 90, 0}));
    made->scale = panelScale;
    PanelCatapultTarget& panel = *targets.emplace_back(made->Get<PanelCatapultTarget>());
    hooks.push_back(place);
    panel.SetModel(original.answer);
    const App::Mission::ContentModel& content = *original.answer->model;
    content.hasColorInfo() || !content.image_url_sprite ? panel.SetText() : panel.SetImage();
}

void CatapultPanelMoveHolder::OnUpdate(float seconds) {
    if (!isMoving) return;
    for (Vec3& hook : hooks) hook = hook + panelMoveSpeed * seconds;
    for (std::size_t i = 0; i < hooks.size(); ++i) {
        if (hooks[i].z >= endPoint->StagePosition().z)
            hooks[i] = hooks[(i + 1) % hooks.size()] + way::back * (panelTargetBoxColliderSizeX - panelMargin);
        if (!targets[i]->HasFallen()) targets[i]->node->SetStagePosition(hooks[i] + way::up * above);
    }
}

}  // namespace Kelmo::Catapult
