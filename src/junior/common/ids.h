// The numbers by which the server, the saves and the catalogue name elements and what they do.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo::Junior {

// Some are groups, such as Creature: an element "is" every id up the chain of its model's parents.
enum class EElementId {
    None = -1, BaseElement = 1, Creature = 2, Object = 3, Canine = 4, Crawler = 5, Bird = 6, Ball = 7, Shovel = 8,
    MainCharacter = 9, Portal = 10, Fox = 11, Crab = 12, Structure = 13, Food = 14, Seeds = 15, Power = 16,
    SpherePower = 17, CreateAreaSphere = 18, VideoSphere = 19, GameSphere = 20, Shell = 21, BeachShovel = 22,
    Dog = 23, Seagull = 24, BeachBall = 25, Umbrella = 26, Tree = 27, BuildingBlock = 28, Coin = 30, Sandcastle = 31,
    Bottle = 32, Bucket = 33, Lunchbox = 34, Sparrow = 38, GroundCrawler = 39, Hedgehog = 40, BushSeeds = 41,
    BlackBerry = 43, Nest = 45, Hut = 47, Burrow = 48, Branch = 49, Tool = 51, Backpack = 52, ShovelTool = 53,
    ForestShovel = 54, Wearable = 55, Hat = 56, Signpost = 57, Hand = 58, Floor = 59, World = 60, Mivo = 61,
    AutumnLeaf = 64, Leaf = 65, AutumnTree = 66, Shelter = 67, Berries = 68, AutumnLeafHat = 69, IceCube = 72,
    IceCreamMachine = 73, IceCream = 74, BoomBox = 75, TreasureMap = 77, PirateHat = 78, TreasureChest = 79,
    PirateShip = 80, Chests = 81, Ships = 82, GoldBadge = 83, SurpriseBox = 84, ChestPieces = 85,
    ConfettiFountain = 86, Fountains = 87, Clouds = 88, RainCloud = 89, SnowCloud = 90, SnowBall = 91, SnowMan = 92,
    SnowWolf = 93, SugarShaker = 94, WhitePaintBucket = 95, RedBeanie = 96, SugarClump = 97, Hats = 98,
    ThemeDoor = 99, BaseDoor = 100, CinemaDoor = 101, GameRoomDoor = 102, Entrances = 103, Buildings = 104,
    CinemaBuilding = 105, WinterTree = 106, WaterFountain = 107, MusicStage = 108, Fatball = 109, BirdSeeds = 110,
    PeanutPacket = 111, PeanutString = 112, PeanutButterJar = 113, BlueTit = 114, RedRobin = 115, Particle = 116,
    StarParticle = 117, ShapeBlock = 998, GraphemeBlock = 996, Bush = 990
};

// Some have no class: reactions name events of the world by them.
enum class EBehaviourId {
    IdleMoving = 1, Idle = 2, Grab = 3, Throw = 4, CallForAttention = 5, ShowEmotions = 6, Fetch = 7, UserDrag = 8,
    Break = 9, EnterHome = 10, Flee = 11, Eat = 12, Dig = 13, Inspect = 14, MoveOnTap = 15, Follow = 16, Chase = 17,
    Tunneling = 18, CreateElement = 19, MoveCommand = 20, Guide = 21, Wear = 22, WorldOpened = 23, WorldClosed = 24,
    WorldCompleted = 25, CreateArea = 26, PlayVideo = 27, Spawn = 28, LoadWorld = 29, PlayMusic = 31,
    MoveToMusicAndDance = 32, Stalking = 33, BoardingSpot = 35, MoveToAndPlayEmotion = 36, Attract = 37,
    Fountain = 38, Merge = 39, Transform = 40, PlayGame = 41, CreateElementFromElement = 42, MivoEvolve = 43,
    ParticleCollection = 44, BoardAndShowEmotion = 45
};

enum class EBehaviourCompletedEvent { Interrupted, Succeeded, UserCancelled };

using Engine::NameOf;
std::string_view NameOf(EElementId);
void Read(const JsonValue&, EElementId&);  // a name or a number, also one that only a later version will know

}  // namespace Kelmo::Junior

template <>
inline constexpr int Engine::enumSize<Kelmo::Junior::EElementId> = 1000;
