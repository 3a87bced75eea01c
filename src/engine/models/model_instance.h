// Makes its node a part of a model: the node shows that part's meshes, and gets the parts below it as children with
// their names and places, each with a ModelInstance of its own. Without a part, all the model's roots become children.
//
//     slingshot:
//         ModelInstance model=games/catapult part=slingshot
#pragma once

#include "engine/models/models.h"
#include "engine/scene/child_maker.h"

namespace Engine {

class ModelInstance : public MeshRenderer, public ChildMaker {
    DESCRIBED
public:
    // A new child, where the file has that part. Throws std::invalid_argument where it has none of that name.
    static Node& Instantiate(const ModelHandle&, std::string_view part, Node& parent);

    const Json& Extras() const;  // of its part

private:
    static Node& AddPart(const ModelHandle&, int index, Node& parent);

    void Prepare() override { MakeChildren(); }
    void MakeChildren() override;

    ModelHandle model;
    std::string partName;
    int index = Model3D::none;
};

}  // namespace Engine
