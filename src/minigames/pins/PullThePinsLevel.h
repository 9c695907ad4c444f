// A level as its file tells it. A phone is 10 units wide; 0 0 is the middle, and y is up.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/vector.h"

#include <map>
#include <vector>

namespace pins {
NAMED_ENUM(CollectableObjectType, None = 0, Coal = 1, BurningCoal = 2)

using Numbers = std::vector<float>;  // places one behind the other: [x, y, x, y]

struct LevelCoal {
    Numbers at;
    bool burning = false;
    void Members(MemberList& m);
};

struct LevelStove {
    Numbers at;                                                 // the middle of its mouth
    CollectableObjectType takes = CollectableObjectType::None;  // that is everything
    void Members(MemberList& m);
};

struct PullThePinsLevel {
    std::vector<Numbers> walls;           // lines through points
    std::map<std::string, Numbers> pins;  // from the tip to the ring: that way it is pulled
    std::vector<LevelCoal> coal;
    std::vector<LevelStove> stoves;
    std::string lesson;  // the pin that is pointed at

    void Members(MemberList& m);
    std::vector<std::string> FindFaults() const;
};

constexpr float coalRadius = 0.3f, wallThickness = 0.1f, pinThickness = 0.16f;
constexpr float mouthWidth = 2, lostBelow = -8;

// Only of numbers that are there, see FindFaults.
inline Vector2 PlaceIn(const Numbers& numbers, std::size_t point = 0) {
    return {numbers[2 * point], numbers[2 * point + 1]};
}
float DistanceToLine(Vector2 place, Vector2 from, Vector2 to);
}  // namespace pins
