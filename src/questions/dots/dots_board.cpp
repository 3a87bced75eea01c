#include "questions/dots/dots_board.h"
#include "engine/scene/setting.h"
#include "questions/dots/dots_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(DotsBoard,
    property<&T::wireDrawer>(),
    on<&T::ReceiveDragAnswer>(SignalsConnectTheDots::cmd_Send_Answer),
    on<&T::ReceiveTapAnswer>(SignalsConnectTheDots::cmd_Send_Answer_Tap_Only),
    on<&T::ReceiveHotspotAnswer>(SignalsConnectTheDots::cmd_Receive_Dropzone),
    on<&T::ResetWireAndDropzone>(SignalsConnectTheDots::cmd_Kill_Current_Wire))

void DotsBoard::Clear() {
    pairs.clear();
    current = nullptr;
    wireDrawer->ClearAllWires();
}

void DotsBoard::DrawWire(const Answer& from, const Answer& to) {
    wireDrawer->CreateNewWireStartingPoint(*from);
    wireDrawer->CreateOrUpdateWireEndPoint(*to);
}

DotsBoard::Answer DotsBoard::PartnerOf(const Answer& left) const {
    const auto isRight = [&](const Pair& pair) { return Pair{left, pair.right}.IsRight(); };
    const auto found = std::ranges::find_if(pairs, isRight);
    return found == pairs.end() ? nullptr : found->right;
}

void DotsBoard::ReceiveDragAnswer(const Answer& answer) {
    if (!wireDrawer->IsWireActive()) {
        Begin(answer);
        wireDrawer->CreateNewWireStartingPoint(*answer);
    } else if (answer->IsLeft() != current->IsLeft()) {
        wireDrawer->CreateOrUpdateWireEndPoint(*answer);
        AddAnswer(answer);
    }
}

void DotsBoard::ReceiveTapAnswer(const Answer& answer) {
    if (answer == current) return ResetWireAndDropzone();
    if (!current || answer->IsLeft() == current->IsLeft()) {
        Begin(answer);
        return answer->AnimateDropzone();
    }
    DrawWire(current, answer);
    AddAnswer(answer);
}

void DotsBoard::ReceiveHotspotAnswer(const Answer& answer) {
    if (current && answer->IsLeft() != current->IsLeft()) answer->AnimateDropzone();
}

void DotsBoard::ResetWireAndDropzone() {
    if (current) std::exchange(current, nullptr)->ResetDropzone();
}

void DotsBoard::Begin(const Answer& answer) {
    ResetWireAndDropzone();
    ReplaceIfAnswerAlreadyExist(answer);
    current = answer;
}

void DotsBoard::ReplaceIfAnswerAlreadyExist(const Answer& answer) {
    const auto pair = std::ranges::find(pairs, answer, answer->IsLeft() ? &Pair::left : &Pair::right);
    if (pair == pairs.end()) return;
    pair->left->DropWire();
    pair->right->DropWire();
    pairs.erase(pair);
}

void DotsBoard::AddAnswer(const Answer& other) {
    ReplaceIfAnswerAlreadyExist(other);
    pairs.push_back(other->IsLeft() ? Pair{other, current} : Pair{current, other});
    other->ResetDropzone();
    ResetWireAndDropzone();
    joined();
}

}  // namespace Kelmo::App::Mission
