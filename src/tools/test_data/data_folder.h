// The folder of case files, reference pictures, media and recorded replies, as it is served below "/m0ck/". The
// listener inside the app and the local server answer alike. Any thread may ask.
#pragma once

#include <filesystem>
#include <string>

namespace Kelmo::TDD {

struct DataFolder {
    struct Answer {
        int status = 200;
        std::string contentType = {}, body = {};
        std::string missing = {};  // with 404, the file that was looked for
    };

    Answer Get(std::string_view requestPath) const;  // "/m0ck/api/home", as it stands in the request

    std::filesystem::path localDataPath;
    std::string hostBasePath;  // "http://127.0.0.1:8099/m0ck/", to which links to media lead back
};

std::string ReplaceAll(std::string text, std::string_view from, std::string_view to);

}  // namespace Kelmo::TDD
