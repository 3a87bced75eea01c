// A picture that leads to a web page, a quiz or a part of the content tree.
#pragma once

#include "engine/objects/describe.h"

namespace Kelmo {

class BannerTileModel : public Object {
    DESCRIBED
public:
    bool IsUrlBanner() const { return type == "UrlBanner"; }
    bool IsQuizBanner() const { return type == "QuizBanner" && href_type == "QuizNode"; }
    bool IsCardMissionBanner() const { return type == "QuizBanner" && href_type == "CardMissionNode"; }
    bool IsCategoryBanner() const { return type == "CategoryBanner" && href_type == "CategoryNode"; }
    bool IsSubjectBanner() const { return type == "CategoryBanner" && href_type == "SubjectNode"; }
    bool IsNotificationBanner() const { return type == "NotificationBanner"; }
    bool IsTypeSupported() const {
        return IsUrlBanner() || IsQuizBanner() || IsCardMissionBanner() || IsCategoryBanner() || IsSubjectBanner() ||
               IsNotificationBanner();
    }

    int id = 0;  // for counts of who has seen it; 0 is not counted
    std::string type, href, href_type, title, image_url;
};

}  // namespace Kelmo
