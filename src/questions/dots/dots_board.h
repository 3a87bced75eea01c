// Which answer the child has joined to which, by a drag from one to the other or by a tap on each.
#pragma once

#include "questions/dots/wire_drawer.h"

namespace Kelmo::App::Mission {

class DotsBoard : public BehaviourV2 {
    DESCRIBED
public:
    using Answer = Ref<ConnectTheDotsAnswer>;
    struct Pair {
        Answer left, right;

        bool IsRight() const { return left->Model().pair_id == right->Model().pair_id; }
    };

    void Clear();
    void DrawWire(const Answer& from, const Answer& to);
    Answer PartnerOf(const Answer& left) const;  // the right one, which the child may have joined to another

    void ReceiveDragAnswer(const Answer&);
    void ReceiveTapAnswer(const Answer&);
    void ReceiveHotspotAnswer(const Answer&);
    void ResetWireAndDropzone();

    std::vector<Pair> pairs;  // in the order in which they were joined
    Event<> joined, resized;

private:
    void OnResized() override { resized(); }
    void Begin(const Answer&);
    void ReplaceIfAnswerAlreadyExist(const Answer&);
    void AddAnswer(const Answer& other);

    Ref<WireDrawer> wireDrawer;
    Answer current;  // that waits for its other half
};

}  // namespace Kelmo::App::Mission
