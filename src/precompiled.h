// What nearly every file uses and what is slow to read. A file still includes what it needs itself.
#pragma once

#include <algorithm>
#include <any>
#include <array>
#include <charconv>
#include <chrono>
#include <coroutine>
#include <filesystem>
#include <fstream>
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <sstream>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include <nlohmann/json.hpp>
