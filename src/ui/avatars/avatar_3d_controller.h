// Shows one avatar in a world, makes it move, and turns it round. The template avatar_viewer has a world for it.
#pragma once

#include "core/behaviour_v2.h"
#include "ui/avatars/asset_address_selector.h"
#include "ui/avatars/character_animator_component.h"
#include "ui/avatars/object_input_rotator.h"

namespace Kelmo {

class Avatar3DController : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr float DelayBeforeRotation = 3;

    // Of several requests, the last one counts. Its callback comes in a later frame, and not at all when it fails.
    using Callback = AssetAddressSelector::Callback;
    void SetAvatar(const std::string& avatar, Callback, const Ref<Node>& parent, EAvatarAnimation defaultAnimation);
    void SetAvatarOrDefault(const std::string& avatar, Callback, const Ref<Node>& parent, EAvatarAnimation);
    void UnloadAvatar();  // also one that is on its way
    const Ref<Node>& ActiveAvatar() const { return activeAvatar; }

    void SetAnimation(EAvatarAnimation);
    void SetDYKCorrectRandom() { SetAnimation(EAvatarAnimation::DYKCorrect); }

    void EnableRotation(bool);  // it turns to the child, who may then spin it; left alone, it spins by itself
    void SetRotation(float x, float y, float z, std::function<void()> onCompleteCallback = {});
    Ref<Sequence> StartEndlessRotation();

private:
    struct Request {
        std::string avatar;
        Ref<Node> parent;
        EAvatarAnimation defaultAnimation;
        bool fallsBack = false;
        int number = 0;
    };

    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override { StopRotation(); }

    void Load(Request, Callback);
    void Show(const Request&, const Ref<Node>& instance);
    static void SetParent(Node& avatar, Node& parent);

    void PlayRotationAnimation();
    void RotateLater();
    Sequence& NextRotation();
    void StopRotation();

    Ref<AssetAddressSelector> selector;
    Ref<ObjectInputRotator> inputRotator;  // there may be none
    Ref<CharacterAnimatorComponent> animator;
    float fullRotationTime = 14;
    Ref<Node> activeAvatar;
    Ref<Sequence> rotateTween;
    Callback callback;
    int latestRequest = 0;
};

}  // namespace Kelmo
