// A child that looks well at each screen that it opens.
#pragma once

#include "engine/database/database.h"
#include "engine/text/rich_text.h"
#include "testing/child.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

class Sightseer : public Child {
public:
    using Child::Child;

    void Open(const std::string& button, const std::string& screen, const std::string& picture = "") {
        Go(button, screen);
        Step(60);
        Look(picture.empty() ? screen : picture);
    }

    bool Reads(const std::string& text) const { return Dump().find(text) != std::string::npos; }

    void AwaitText(const std::string& text) {
        Until([&] { return Reads(text); }, 900);
        Step(30);
    }

    void ChangeOnServer(const std::string& statement) {
        Database((backend.Settings().data / "backend.db").string()).Run(statement);
    }
};

}  // namespace Kelmo
