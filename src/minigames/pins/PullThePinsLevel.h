// A level's file. A phone is 10 units wide, 0 0 is the middle of its screen, and y points up.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/vector.h"

#include <map>
#include <vector>

namespace pins {
NAMED_ENUM(CollectableObjectType, None = 0, Coal = 1, BurningCoal = 2)

using Numbers = std::vector<float>;  // a list of points: [x, y, x, y]

struct LevelCoal {
    Numbers at;
    bool burning = false;
    void Members(MemberList& m);
};

struct LevelStove {
    Numbers at;                                                 // the middle of its mouth
    CollectableObjectType takes = CollectableObjectType::None;  // None: any coal
    void Members(MemberList& m);
};

struct PullThePinsLevel {
    std::vector<Numbers> walls;           // lines through points
    std::map<std::string, Numbers> pins;  // from the tip to the ring, the way it's pulled
    std::vector<LevelCoal> coal;
    std::vector<LevelStove> stoves;
    std::string lesson;  // the pin that the tutorial points at

    void Members(MemberList& m);
    std::vector<std::string> FindErrors() const;
};

// The pictures have sizes of their own, so if you change these, also change coal.svg, tube.svg,
// rod.svg or stove.svg.
constexpr float coalRadius = 0.3f, wallThickness = 0.1f, pinThickness = 0.16f;
constexpr float mouthWidth = 2, lostBelow = -8;

// The point must exist, see FindErrors.
inline Vector2 PointAt(const Numbers& numbers, std::size_t point = 0) {
    return {numbers[2 * point], numbers[2 * point + 1]};
}
float DistanceToLine(Vector2 place, Vector2 from, Vector2 to);
}  // namespace pins
