// The commands of bubbles and flashcards, the two ways to show a question with very many answers.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::Mission {
class BubbleModel;
}

namespace Kelmo::App::Mission::ExtremeMultiSelectSignals {

inline constexpr Command<> STARTQUESTION{"cmd://extreme-multiselect/start-game"};
inline constexpr Command<Ref<BubbleModel>> ONANSWER{"cmd://extreme-multiselect/answer"};
inline constexpr Command<int> CLEAROCCUPIER{"cmd://extreme-multiselect/clear-occupier"};  // the column
inline constexpr Command<> ONBOARDINGDONE{"cmd://bubblepopper/game-state/set"};

inline constexpr Command<> NEXTCARD{"cmd://extreme-multiselect/next-card"};
inline constexpr Command<> REVEALCARD{"cmd://extreme-multiselect/reveal-card"};
inline constexpr Command<> PLAYCARD{"cmd://extreme-multiselect/play-card"};
inline constexpr Command<> ENABLEINTERACTION{"cmd://extreme-multiselect/enable-interaction"};
inline constexpr Command<> OPENMODAL{"cmd://extreme-multiselect/open-modal"};
inline constexpr Command<> CLOSEMODAL{"cmd://extreme-multiselect/close-modal"};
inline constexpr Command<int> SETREVEALSTEP{"cmd://extreme-multiselect/set-reveal-step"};

}  // namespace Kelmo::App::Mission::ExtremeMultiSelectSignals
