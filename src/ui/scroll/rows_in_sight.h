// A list of any length whose rows are equally high. Only those near the view exist, and they serve again as it scrolls.
//
//     friends: ...
//         RowsInSight template=friend_row rowHeight=168
//
//     rows->Show<FriendRow>(friends.size(), [friends](FriendRow& row, std::size_t i) { row.ApplyModel(friends[i]); });
#pragma once

#include "engine/scene/node.h"

namespace Kelmo {

using namespace Engine;

class RowsInSight : public Component {
    DESCRIBED
public:
    template <class T>
    void Show(std::size_t rowCount, std::function<void(T&, std::size_t index)> apply) {
        Reset(rowCount, [apply = std::move(apply)](Node& row, std::size_t index) { apply(*row.Get<T>(), index); });
    }

    void Refresh();  // fills the rows anew

private:
    using Filler = std::function<void(Node&, std::size_t)>;

    float MinimumLength(Axis axis) const override { return PreferredLength(axis); }
    float PreferredLength(Axis) const override;
    void Place(Node& row, std::size_t index) const;
    void OnLateUpdate(float) override { Follow(); }
    void Reset(std::size_t rowCount, Filler);
    std::pair<std::size_t, std::size_t> RangeInSight() const;
    void Follow();
    Ref<Node> TakeRow();

    std::string itemTemplate;
    float rowHeight = 100, spacing = 0;
    float columns = 1;
    Vec3 placedFor;  // height, spacing and columns of the rows that exist

    std::size_t count = 0;
    Filler fill;
    std::map<std::size_t, Ref<Node>> rows;  // by their index
    std::vector<Ref<Node>> spare;
};

}  // namespace Kelmo
