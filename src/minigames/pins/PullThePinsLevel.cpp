#include "PullThePinsLevel.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <cmath>

namespace pins {
void LevelCoal::Members(MemberList& m) {
    m("at", at);
    m("burning", burning);
}

void LevelStove::Members(MemberList& m) {
    m("at", at);
    m("takes", takes);
}

void PullThePinsLevel::Members(MemberList& m) {
    m("walls", walls);
    m("pins", pins);
    m("coal", coal);
    m("stoves", stoves);
    m("lesson", lesson);
    for (const std::string& fault : FindErrors()) m.ReportError(fault);
}

float DistanceToLine(Vector2 place, Vector2 from, Vector2 to) {
    const Vector2 way = to - from, there = place - from;
    const float square = Dot(way, way);
    const float part = square > 0 ? std::clamp(Dot(there, way) / square, 0.0f, 1.0f) : 0;
    return Length(there - way * part);
}

// ---------------------------------------------------------------- faults
namespace {
constexpr float farthest = 20;  // from the middle

bool AreValidPoints(const Numbers& numbers, std::size_t least, std::size_t most) {
    return numbers.size() % 2 == 0 && numbers.size() >= 2 * least && numbers.size() <= 2 * most &&
           std::ranges::all_of(numbers, [](float n) { return std::abs(n) <= farthest; });
}

bool LiesIn(Vector2 coal, const Numbers& line, float thickness) {
    for (std::size_t i = 1; i < line.size() / 2; ++i)
        if (DistanceToLine(coal, PointAt(line, i - 1), PointAt(line, i)) <
            coalRadius + thickness / 2 - 0.02f)
            return true;
    return false;
}

// Only checks positions, because the other checks need them to be right.
std::vector<std::string> FindPointErrors(const PullThePinsLevel& level) {
    std::vector<std::string> faults;
    const auto tell = [&](bool isRight, const std::string& what, const char* expected) {
        if (!isRight) faults.push_back(Format("{0}: {1} expected", what, expected));
    };
    const auto named = [](const char* kind, std::size_t i) {
        return Format("{0} {1}", kind, i + 1);
    };
    for (std::size_t i = 0; i < level.walls.size(); ++i)
        tell(AreValidPoints(level.walls[i], 2, 100), named("wall", i),
             "two or more points near the middle");
    for (const auto& [name, line] : level.pins)
        tell(AreValidPoints(line, 2, 2) && PointAt(line) != PointAt(line, 1),
             Format("pin \"{0}\"", name), "two points near the middle");
    for (std::size_t i = 0; i < level.coal.size(); ++i)
        tell(AreValidPoints(level.coal[i].at, 1, 1), named("coal", i), "a point near the middle");
    for (std::size_t i = 0; i < level.stoves.size(); ++i)
        tell(AreValidPoints(level.stoves[i].at, 1, 1), named("stove", i),
             "a point near the middle");
    return faults;
}
}  // namespace

std::vector<std::string> PullThePinsLevel::FindErrors() const {
    std::vector<std::string> faults = FindPointErrors(*this);
    if (!faults.empty()) return faults;
    if (stoves.empty()) faults.emplace_back("there is no stove");
    if (coal.empty()) faults.emplace_back("there is no coal");
    if (!lesson.empty() && !pins.contains(lesson))
        faults.push_back(
            Format("the lesson points at the pin \"{0}\", which doesn't exist", lesson));
    for (std::size_t i = 0; i < coal.size(); ++i) {
        const Vector2 place = PointAt(coal[i].at);
        for (const Numbers& wall : walls)
            if (LiesIn(place, wall, wallThickness))
                faults.push_back(Format("coal {0} lies inside a wall", i + 1));
        for (const auto& [name, line] : pins)
            if (LiesIn(place, line, pinThickness))
                faults.push_back(Format("coal {0} lies inside the pin \"{1}\"", i + 1, name));
    }
    return faults;
}
}  // namespace pins
