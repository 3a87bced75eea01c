// The app's icons and pictures by key. Servers and templates store the numbers, so they never change.
#pragma once

#include "core/engine.h"
#include "engine/objects/enums.h"

namespace Engine {
struct JsonValue;
}

namespace Kelmo {

// Apart from NoImage the values run from 0 to 300 with gaps. A name without a number gets the one
// before it plus one, so a name put in between would shift those after it up to the next explicit
// number.
enum class ImagesEnum {
    // Lies below zero because 0 is a real picture, Coin.
    NoImage = -1,
    // Counts on from -1: Coin is 0, XClose is 13, and the run ends with Share at 63.
    Coin, Shield, Home, Activity, Friends, Shop, User, Play, Keyboard, AddPlus, Back, BackChevron, Notification, XClose,
    Computer, ComputerGray, DeleteTrash, EditPen, InboxTrash, Messages, InboxEmpty, Info, Logout, Message, MessageGray,
    Music, QTrophy, Ranking, RespondArrow, SpeechBubble, Trophy1, Unlocked, Challenge, Challenged, Trophy2, ArrowRight,
    BackgroundLiveBattle, X_Open_Space_X, BunnySticker, CorrectvinkChunky, CheckHole, Chest, ChestCrying, Close,
    Correct, Dot, FFWD, ChevronForwardRight, InfoWhite, Lock, Pause, Wrong, PointerLeft, ArrowRightPlay, Waiting1,
    QExplains, QResting, Upload, Refresh, Backspace, RunnerColor, Runner, CogGear, Share,
    // The explicit number leaves out 64; without it Speed and the names up to Climber, 77, would
    // move down by one.
    Speed = 65, Switch, GoodiesShopTab, AvatarsShopTab, CoachGoalGet, CoachGoalSet, TargetCompletedSide,
    CoinBag, Trophy3, Trophy, AdventureStar, Speaker, Climber,
    // Leaves out 78 in the same way.
    Warning = 79, PointerRight, ExternalLink, CoachExplorer, Continue, Library, PlayKelmo,
    WeekendBonusCoinsA = 100, WeekendBonusCoinsB, WeekendBonusCoinsC, Calendar, BagOfCoinsWithCoins, XpBackground,
    // This run reaches CalendarBlue at 233, so names can be added after that one without touching
    // FeatureLock.
    CoachPointing = 200, PresentBoxClosed, PresentBoxOpen, Target, ManyMessages, CalendarInverted, Clock, Heart,
    RewardChestRegular, RewardChestFancy, RewardChestRunnerIcon, RewardChestRegularCoins, RewardChestFancyCoins,
    PresentBoxFancyOpen, PresentBoxFancyClosed, RewardChestClimberIcon, MagnifyingGlass, GoPhone, QWaiting, Orientation,
    Time, Gift, CalendarIcon, Plus, Dye, Skip, TavikHome, TargetIcon, FullScreenVideo, FullScreenVideoClose, Retry, Gem,
    GemEmpty, CalendarBlue,
    FeatureLock = 300
};

void Read(const Engine::JsonValue&, ImagesEnum&);  // null is no image, and not the first one

}  // namespace Kelmo

// One more than the highest value, FeatureLock at 300. It has to grow along with any key above
// that.
template <>
inline constexpr int Engine::enumSize<Kelmo::ImagesEnum> = 301;
