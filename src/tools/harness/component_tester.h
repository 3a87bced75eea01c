// Base of the testers. One stands above the component that it tests, its first child, and turns each case of its
// file into a call of one of its own actions:
//
//     DESCRIBE(ux_Validator, extends<ComponentTesterV2>(), action<&T::ApplyModel, &T::TestValue>())
//
// An action takes the "data" of the case, or nothing. What it throws fails the case.
#pragma once

#include "core/behaviour_v2.h"
#include "net/data/data_manager.h"
#include "net/data/data_model.h"
#include "tools/harness/component_tester_manager.h"

namespace Kelmo::TDD {

class ComponentTesterV2 : public BehaviourV2 {
    DESCRIBED

public:
    using Action = std::function<void(const Json& data)>;

    const std::string& TestCaseURL() const { return testCaseURL; }
    bool HasAskedForCases() const { return manager != nullptr; }
    virtual Vec2 Resolution() const;  // of the first child, in whole units

    // ---- For actions

    template <class View>
    View& Subject() const {  // the first one below the tester
        return *node->GetBelow<View>();
    }
    template <class View>
    View& Slot(std::string_view name) const {
        return *node->Find(name)->GetBelow<View>();
    }
    template <class Service>
    Ref<Service> Injected(std::string_view name = {}) const {
        return graph->Get<Service>(name);
    }
    // A new model; of a class that has only one object in the scene, that one.
    template <class Model>
    Ref<Model> Modelize(const Json& data) const {
        const Ref<Model> model = graph->Get<Model>();
        Fill(*model, data);
        return model;
    }
    void Fill(Object& model, const Json& data) const;  // as a reply of the server would

    Ref<Sprite> CachedImage(const std::string& url) const;  // null for an empty address
    Ref<AudioClip> CachedClip(const std::string& url) const;

    // The one object of this type, for what a tester remembers from case to case.
    template <class State>
    State& Memory() {
        std::any& kept = memory[typeid(State)];
        return kept.has_value() ? std::any_cast<State&>(kept) : kept.emplace<State>();
    }

    using BehaviourV2::bus;

protected:
    void AfterAwake() override;  // a tester that does not call it fetches no file
    virtual Action FindActionMethod(const std::string& name);

private:
    class DataTestCase;

    void OnTestData(std::vector<TestNode>);
    Action GetActionMethod(const std::string& name);

    std::string testCaseURL;  // below "/m0ck/comp", without ".json"
    bool screenshotTesting = false;
    float screenshotDelay = 0.2f;
    bool onlyContainer = false;  // photographs the component and a margin, not the whole screen
    Vec2 containerMargin{100, 100};

    Ref<ComponentTesterManager> manager;
    Ref<ITestManager> testManager;
    Ref<Node> templateTarget;  // hidden until the cases are there
    Ref<RoutineJob> contextRoutine;
    std::map<std::type_index, std::any> memory;
};

// For a component with one model: the cases without an action of their own arrive as that.
template <class Model>
class ComponentTester : public ComponentTesterV2 {
    virtual void ApplyModel(const Ref<Model>&) = 0;

    Action FindActionMethod(const std::string& name) override {
        if (name != "ApplyModel") return ComponentTesterV2::FindActionMethod(name);
        return [this](const Json& data) { ApplyModel(Modelize<Model>(data)); };
    }
};

// For templates that need no data.
class UX_GenericTest : public ComponentTesterV2 {
    DESCRIBED

    void ApplyModel() {}
};

}  // namespace Kelmo::TDD
