// The caches that components can ask for; each has its own room in memory and on the disk.
#pragma once

#include <array>
#include <string_view>

namespace Kelmo::CacheNames {

inline constexpr std::string_view Navigation = "ContentNavigation";
inline constexpr std::string_view Avatar = "AvatarCache";
inline constexpr std::string_view Default = "Default";
inline constexpr std::string_view Achievement = "ImageCacheAchievement";
inline constexpr std::string_view Boss = "Boss";
inline constexpr std::string_view Questions = "Questions";
inline constexpr std::string_view QuestionsL2 = "_QuestionsL2";  // only the files of that cache

inline constexpr std::array CacheNamesList{Navigation, Default, Avatar, Achievement, Questions};  // for templates

}  // namespace Kelmo::CacheNames
