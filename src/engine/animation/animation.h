// Animations: small state machines whose states are tweens, each written in an .anim file beside the code that
// it belongs to. An Animator plays them.
//
//     # A word with a colon is a state; the first one is where it begins. Under it stands what it does.
//     resting: loops=true
//         bell rotation=0,0,10 for=0.5 ease=in-out-sine    # the node "bell", here or below; "this" is the animator's
//         bell rotation=0,0,0 at=0.5 for=0.5
//         go shown when=Appear                             # once that trigger, bool or number is set
//     shown:
//         bell.Image color=FFD23F                          # a component of the node, at once
//         call PlaySound "sfx://toast/in" at=0.2           # a method beside the animator, described with action<>()
//         SlowDown by=2                                    # a StateBehaviour
//         go resting                                       # when it is over
//     any:
//         go hidden when=Disappear,!Busy,Level=3           # from every state
#pragma once

#include "engine/scene/named_texts.h"
#include "engine/scene/words.h"
#include "engine/time/ease.h"

#include <optional>
#include <set>

namespace Engine {

struct Animation {
    struct Move {
        std::string node;
        const ClassInfo* component;  // null for the node itself
        std::vector<Assignment> values;
        float at = 0, seconds = 0;
        Ease ease = ease::OutQuad;
    };
    struct Call {
        std::string method, text;
        float at = 0;
    };
    struct Behaviour {
        const ClassInfo* type;
        std::vector<Assignment> values;
    };
    struct Condition {
        std::string parameter;
        std::optional<int> value;  // none: anything but 0
    };
    struct Way {
        std::string state;
        std::vector<Condition> conditions;  // none: when the state is over
    };
    struct State {
        std::string name;
        bool loops = false;
        float speed = 1;
        float fade = 0;  // seconds in which its clip takes over, if it has one; see ClipPlayer
        std::vector<Move> moves;
        std::vector<Call> calls;
        std::vector<Behaviour> behaviours;
        std::vector<Way> ways;
    };

    const State* Find(std::string_view state) const;  // null when there is none

    std::vector<State> states;
    State anywhere;                    // has only ways
    std::set<std::string> parameters;  // that conditions ask for
};

// All that a stage can play, as stage.Shared<Animations>().
class Animations {
public:
    void AddFolder(const std::filesystem::path& folder) { texts.AddFolder(folder); }  // each .anim file in it and below
    void Add(const std::string& name, std::string text);  // while no animator has one of that name
    std::vector<std::string> Names() const { return texts.Names(); }

    // Without any state when there is none of that name or a mistake in it, which the console then tells.
    const Animation& Get(const std::string& name);

private:
    NamedTexts texts{".anim"};
    std::map<std::string, Animation> read;
};

}  // namespace Engine
