// The picture of an element, built from its record as these nodes:
//
//     Dog                 ElementLook
//         picture         sorted as one thing; free to float
//             all         a joint: clips move it, and it takes along the joints and points below it
//                 body-joint
//                     body            the picture itself; free to be shaken or spun
//                     head-joint ...
//                         head        a point
//         shadow
#pragma once

#include "engine/drawing/picture.h"
#include "junior/looks/look_records.h"

namespace Kelmo::Junior {

class ElementLook : public Component {
    DESCRIBED
public:
    static constexpr int inFront = 50;  // a draw order above all parts, as points have it

    void Build(const std::string& elementName);  // before the node wakes
    const LookRecord& Record() const { return *record; }

    // Null where the record has none of that name.
    Ref<Node> Joint(std::string_view part) const;  // at the part's pivot
    Ref<Node> Part(std::string_view part) const;   // with its Picture
    Ref<Node> Point(std::string_view name) const;  // with a point "pivot", all parts hang from it
    Rect Area(const std::string& name) const { return record->rects.at(name); }

    // A state that the record lacks, such as "", is the plain picture.
    bool HasState(const std::string& state) const { return record->states.contains(state); }
    void ShowState(const std::string& state) { Show(PictureOf(state)); }
    void Show(const std::string& picture);
    const std::string& Shown() const { return shown; }
    void ShowPart(std::string_view part, const std::string& state) { ShowOnPart(part, PictureOf(state)); }
    void ShowFace(const std::string& state);  // its eyes and mouth, on whatever is shown

    float Alpha() const { return alpha; }
    void SetAlpha(float);

    Bounds3 Bounds() const;  // in the world
    bool IsVisible() const;  // to any camera

    Ref<Node> picture, shadow;

private:
    struct Piece {
        std::string name;
        Ref<Node> joint;
        Ref<Picture> picture;
    };

    Node& JointFor(const std::string& part);
    void AddPiece(const std::string& part, Vec2 pivot, int drawOrder);
    void AddPoint(const LookRecord::Place&);
    Vec2 PivotOf(const std::string& part) const;
    const std::string& PictureOf(const std::string& state) const;
    void ShowOnPart(std::string_view part, const std::string& picture);

    const LookRecord* record = nullptr;
    std::vector<Piece> pieces;  // one without a name where the picture has no parts
    std::map<std::string, Ref<Node>, std::less<>> joints, points;
    std::string shown;
    float alpha = 1;
};

// Lies on the ground under its element, however that is turned or lifted. What is carried has none.
class GroundShadow : public Component {
    DESCRIBED
public:
    float width = 1;

private:
    void Draw(Painter&) override;

    Ref<Sprite> sprite;
    Mesh mesh;  // kept for its memory
};

}  // namespace Kelmo::Junior
