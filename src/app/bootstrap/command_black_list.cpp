#include "app/bootstrap/command_black_list.h"

#include <regex>
#include <string>

namespace Kelmo {

static constexpr const char* blackList[] = {"cmd://audio/set",
                                            "cmd://PushNotificationExplanation",
                                            "cmd://music",
                                            "cmd://websocket/",
                                            "cmd://launch-pad/",
                                            "cmd://audio-sfx",
                                            "cmd://audio-clip",
                                            "cmd://freeze-gun/freez",
                                            "cmd://inbox/message/wss",
                                            "cmd://splash-battle/item/inbox/notification",
                                            "cmd://splash-battle/item.*/wss",
                                            "cmd://mission/header/minigame/show",
                                            "cmd://mission/progress/updated",
                                            "cmd://mission-playlist/didyouknow/neutralize-vars",
                                            "cmd://3wayq/",
                                            "cmd://choice-question/",
                                            "cmd://open-question/",
                                            "cmd://puzzle-game",
                                            "cmd://catapult/",
                                            "cmd://dragndrop-question/",
                                            "cmd://extreme-multiselect/",
                                            "cmd://memory-question/",
                                            "cmd://highlight-question/",
                                            "cmd://questiontype/calculator/",
                                            "cmd://live-battle/ui/",
                                            "cmd://jackpot/",
                                            "cmd://live-battle/room$",
                                            "cmd://live-battle/room/ui/",
                                            "cmd://live-battle/room/update",
                                            "cmd://live-battle/room-item",
                                            "cmd://live-battle/room/coins",
                                            "cmd://live-battle/player",
                                            "cmd://livebattle/mission-header",
                                            "cmd://live-battle/room-rewards",
                                            "anim://OnPointerUp/exit",
                                            "cmd://analytics/log-event",
                                            "^anim://Wipe.*/exit$",
                                            "^model://"};

static std::regex Join() {
    std::string all;
    for (const char* const pattern : blackList) all += (all.empty() ? "" : "|") + std::string(pattern);
    return std::regex(all);
}

bool CommandBlackList::Matches(std::string_view command) {
    static const std::regex all = Join();
    return std::regex_search(command.begin(), command.end(), all);
}

}  // namespace Kelmo
