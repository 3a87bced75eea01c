// The commands of bubbles and flashcards, the two ways to show a question with very many answers.
#pragma once

#include <string_view>

namespace Kelmo::App::Mission::ExtremeMultiSelectSignals {

inline constexpr std::string_view STARTQUESTION = "cmd://extreme-multiselect/start-game";
inline constexpr std::string_view ONANSWER = "cmd://extreme-multiselect/answer";               // Ref<BubbleModel>
inline constexpr std::string_view CLEAROCCUPIER = "cmd://extreme-multiselect/clear-occupier";  // the column
inline constexpr std::string_view ONBOARDINGDONE = "cmd://bubblepopper/game-state/set";

inline constexpr std::string_view NEXTCARD = "cmd://extreme-multiselect/next-card";
inline constexpr std::string_view REVEALCARD = "cmd://extreme-multiselect/reveal-card";
inline constexpr std::string_view PLAYCARD = "cmd://extreme-multiselect/play-card";
inline constexpr std::string_view ENABLEINTERACTION = "cmd://extreme-multiselect/enable-interaction";
inline constexpr std::string_view OPENMODAL = "cmd://extreme-multiselect/open-modal";
inline constexpr std::string_view CLOSEMODAL = "cmd://extreme-multiselect/close-modal";
inline constexpr std::string_view SETREVEALSTEP = "cmd://extreme-multiselect/set-reveal-step";  // int

}  // namespace Kelmo::App::Mission::ExtremeMultiSelectSignals
