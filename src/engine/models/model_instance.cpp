#include "engine/models/model_instance.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(ModelInstance, extends<MeshRenderer>(), property<&T::model>(), property<&T::partName>("part"))

static int IndexIn(const Model3D& model, std::string_view part) {
    const int index = model.IndexOf(part);
    if (index == Model3D::none) throw std::invalid_argument("the model has no part " + std::string(part));
    return index;
}

Node& ModelInstance::Instantiate(const ModelHandle& model, std::string_view part, Node& parent) {
    return AddPart(model, IndexIn(*model, part), parent);
}

Node& ModelInstance::AddPart(const ModelHandle& model, int index, Node& parent) {
    const Model3D::Part& part = model->parts[index];
    Node& node = parent.AddChild(part.name);
    node.SetLocalPosition(part.pose.translation);
    node.SetLocalRotation(part.pose.rotation);
    node.scale = part.pose.scale;
    const Ref<ModelInstance> instance = Make<ModelInstance>();
    instance->model = model;
    instance->index = index;
    node.Attach(instance);
    node.Wake();
    return node;
}

// Early, so that the components of a template find the parts among their children.
void ModelInstance::MakeChildren() {
    if (!model) return;
    if (!partName.empty()) index = IndexIn(*model, partName);
    if (index != Model3D::none) submeshes = model->parts[index].submeshes;
    for (int child = index + 1; child < std::ssize(model->parts); ++child)
        if (model->parts[child].parent == index) AddPart(model, child, *node);
}

const Json& ModelInstance::Extras() const {
    static const Json nothing;
    return index == Model3D::none ? nothing : model->parts[index].extras;
}

}  // namespace Engine
