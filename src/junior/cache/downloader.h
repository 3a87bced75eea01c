// Fetches a file, without a token. Where the server fails or does not answer, it tries again after 0.5 s and 1 s.
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"

namespace Kelmo::Junior::Downloader {

inline constexpr int MAX_RETRIES = 3;  // attempts, with the first one
inline constexpr float RETRY_DELAY = 0.5f;
inline constexpr float DELAY_MULTIPLIER = 2;

// `done` gets no bytes when it has given up.
Routine DownloadBytes(Stage&, std::string url, bool giveError, std::function<void(std::string bytes)> done);

}  // namespace Kelmo::Junior::Downloader
