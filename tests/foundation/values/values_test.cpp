/*
 * Compares small value types with results worked out by hand: rotations, curves, colours,
 * rectangles, margins and vectors, plus a base class that refuses a second living instance. The
 * longer tests run over tables of cases. Turns are mainly judged by where they send vectors,
 * because different angles can describe the same turn. The colour and margin tests start from a
 * recognisable value, which shows whether a refused text left it alone.
 */
#include "foundation/values/colour.h"
#include "foundation/values/curve.h"
#include "foundation/values/quaternion.h"
#include "foundation/values/rect.h"
#include "foundation/values/single_instance.h"

#include <cmath>
#include <gtest/gtest.h>
#include <limits>

namespace {
struct Shop : SingleInstance<Shop> {};

// Measures the distance between the two points, so one tolerance covers all three axes. The last
// argument takes no part in the check and just names the failing angles.
void ExpectNear(Vector3 found, Vector3 expected, Vector3 of) {
    EXPECT_LT(Length(found - expected), 1e-3f)
        << "angles " << of.x << ' ' << of.y << ' ' << of.z << ": " << found.x << ' ' << found.y
        << ' ' << found.z << " instead of " << expected.x << ' ' << expected.y << ' ' << expected.z;
}
}  // namespace

// In a left-handed world: x to the right, y up, z away from the viewer.
TEST(Turn, TurnsAboutZThenXThenY) {
    const Vector3 right{1, 0, 0}, up{0, 1, 0}, away{0, 0, 1};
    const struct {
        Vector3 degrees, right, up, away;
    } cases[] = {
        {{90, 0, 0}, right, away, -up},   {{0, 90, 0}, -away, up, right},
        {{0, 0, 90}, up, -right, away},   {{90, 90, 0}, -away, right, -up},
        {{90, 0, 90}, away, -right, -up}, {{0, 90, 90}, up, away, right},
        {{90, 90, 90}, right, away, -up},
    };
    // The combined cases pin down the order. For {90, 0, 90}, right goes to up by the turn about Z
    // and then to away by the one about X; with X first it would end at up.
    for (const auto& c : cases) {
        const Quaternion turn = Quaternion::FromAngles(c.degrees);
        ExpectNear(turn(right), c.right, c.degrees);
        ExpectNear(turn(up), c.up, c.degrees);
        ExpectNear(turn(away), c.away, c.degrees);
        ExpectNear((turn.Inverse() * turn)(right), right, c.degrees);
    }
}

// At 90 degrees about X the other two turns share an axis, so the angles read back may differ from
// those put in. The test therefore compares what both turns do to a vector with three different
// components.
TEST(Turn, TellsItsAngles) {
    for (const float x : {-90.0f, -89.9f, -30.0f, 0.0f, 45.0f, 90.0f})
        for (const float y : {-170.0f, 0.0f, 20.0f, 90.0f})
            for (const float z : {-100.0f, 0.0f, 60.0f, 180.0f}) {
                const Quaternion turn = Quaternion::FromAngles({x, y, z});
                const Quaternion again = Quaternion::FromAngles(turn.Angles());
                ExpectNear(again({1, 2, 3}), turn({1, 2, 3}), {x, y, z});
            }
}

TEST(Turn, GoesTheShortWayRound) {
    const Quaternion from = Quaternion::FromAngles({0, 170, 0}),
                     to = Quaternion::FromAngles({0, -170, 0});
    // From 170 to -170 degrees the short way is 20 degrees through 180, so halfway the vector
    // points backwards. The long way would pass through 0 and leave it pointing away.
    ExpectNear(Slerp(from, to, 0.5f)({0, 0, 1}), {0, 0, -1}, {});
    // A fraction beyond 1 stops at the target instead of turning further.
    ExpectNear(Slerp(from, to, 2)({0, 0, 1}), to({0, 0, 1}), {});
}

TEST(Curve, PassesItsKeysAndKeepsItsEnds) {
    const Curve ease = Curve::EaseInOut(1, 10, 3, 20);
    EXPECT_FLOAT_EQ(ease(0), 10);
    EXPECT_FLOAT_EQ(ease(2), 15);
    // A tenth of the way along, a straight line would already give 11.
    EXPECT_LT(ease(1.2f), 10.5f) << "it starts slowly";
    EXPECT_FLOAT_EQ(ease(9), 20);
    // Here 1 means the end of the curve; as a plain time it would give 10.
    EXPECT_FLOAT_EQ(ease.EvaluateNormalized(1), 20);
    EXPECT_FLOAT_EQ(Curve::Linear(0, 0, 4, 8)(3), 6);
    EXPECT_EQ(Curve()(5), 0);
    EXPECT_EQ(Curve().Eased(0.25f), 0.25f) << "without keys the curve is linear";

    constexpr float jump = std::numeric_limits<float>::infinity();
    // The keys are given out of order on purpose. Infinite slopes make a step: 5 holds right up to
    // time 2, where 7 takes over.
    const Curve steps({{2, 7}, {1, 5, jump, jump}});
    EXPECT_EQ(steps(1.99f), 5);
    EXPECT_EQ(steps(2), 7);

    const Curve rest({{0, 1}, {6.4f, 1}, {7, 1.1f}});
    // The comparison is exact, so even a rounding error between two equal keys fails, as does any
    // influence of the slope towards 1.1.
    for (float time = 0; time < 6.4f; time += 0.1f)
        EXPECT_EQ(rest(time), 1) << "the value must not change";
}

TEST(Colour, IsReadInSeveralSpellings) {
    Palette::Set("plum", Colour::FromHex(0x7D4A64));
    Palette::Set("facade", Colour::FromHex(0x102030));  // could be hexadecimal digits as well
    // A null result means the text must be refused. The number after a palette name is an opacity
    // in percent: 60 gives 0.6 * 255 = 153, which is 99 in hexadecimal. After eight digits it
    // changes nothing.
    const struct {
        const char *text, *expected;
    } cases[] = {
        {"FF0000FF", "FF0000FF"},    {"#7d4a64", "7D4A64FF"}, {"0x7D4A6480", "7D4A6480"},
        {"plum", "7D4A64FF"},        {"plum 60", "7D4A6499"}, {"facade", "102030FF"},
        {"#12345678 9", "12345678"}, {"plumb", nullptr},      {"plum x", nullptr},
        {"#12345", nullptr},         {"#12345G", nullptr},    {"", nullptr},
    };
    for (const auto& [text, expected] : cases) {
        // Half of 255 rounds up to 128, so an untouched colour is written as 80808080.
        Colour colour{0.5f, 0.5f, 0.5f, 0.5f};
        EXPECT_EQ(FromText(text, colour), expected != nullptr) << text;
        EXPECT_EQ(ToText(colour), expected ? expected : "80808080") << text;
    }
    EXPECT_EQ(ToText(Colour{2, -1, 0.1f, 1}), "FF001AFF");
}

TEST(Rect, GrowsAroundOthers) {
    EXPECT_EQ(GetBounds({}), Rect());
    EXPECT_EQ(GetBounds({{1, 2, 3, 4}}), (Rect{1, 2, 3, 4}));
    // The first two reach from -1 to 4 across and from 2 to 12 along the other axis, hence the
    // size 5 by 10. The third lies inside.
    EXPECT_EQ(GetBounds({{1, 2, 3, 4}, {-1, 3, 1, 9}, {2, 2, 1, 1}}), (Rect{-1, 2, 5, 10}));
}

TEST(Rect, IsWrittenWithCornerAndSize) {
    Rect rect;
    EXPECT_FALSE(FromText("1 2 3", rect));
    EXPECT_TRUE(FromText("1 2 3.5 4", rect));
    EXPECT_EQ(rect, (Rect{1, 2, 3.5f, 4}));
    EXPECT_EQ(ToText(rect), "1 2 3.5 4");
}

TEST(Turn, IsReadAsAnglesAndKeptExactly) {
    Quaternion turn, copy;
    EXPECT_FALSE(FromText("90", turn));
    EXPECT_TRUE(FromText("0 90 0", turn));
    EXPECT_EQ(turn, Quaternion::FromAngles({0, 90, 0}));
    EXPECT_TRUE(FromText(ToText(turn), copy));
    EXPECT_EQ(copy, turn);
}

TEST(Margins, AreWrittenAsOneNumberOrFour) {
    const struct {
        const char *text, *expected;
    } cases[] = {{"12", "12"},       {"8 0 8 20", "8 0 8 20"}, {"5 5 5 5", "5"}, {"1 2", "7"},
                 {"1 2 3 4 5", "7"}, {"1 2 3 4 ", "7"},        {"wide", "7"},    {"", "7"}};
    // The text "7" doubles as the mark of a refusal, so no valid case may be written that way.
    for (const auto& [text, expected] : cases) {
        Margins margins{7, 7, 7, 7};
        EXPECT_EQ(FromText(text, margins), std::string_view(expected) != "7") << text;
        EXPECT_EQ(ToText(margins), expected) << text;
    }
}

TEST(Vector, TellsDirectionAndNormal) {
    EXPECT_EQ(DirectionToDegrees({1, 0}), 0);
    EXPECT_FLOAT_EQ(DirectionToDegrees({0, -1}), 270);
    // The normal is the direction turned by 90 degrees, (-4, 3), divided by the length 5.
    EXPECT_EQ(GetNormal({3, 4}), (Vector2{-0.8f, 0.6f}));
    EXPECT_EQ(GetNormal({0, 0}), Vector2());
    EXPECT_EQ(Aspect({3, 0}), 0);
}

TEST(SingleInstance, RefusesASecondInstanceWhileTheFirstExists) {
    // The second round shows that destroying the first instance makes room for another.
    for (int round = 0; round < 2; ++round) {
        const Shop shop;
        try {
            const Shop second;
            ADD_FAILURE() << "a second one was created";
        } catch (const std::logic_error& error) {
            EXPECT_TRUE(std::string_view(error.what())
                            .starts_with("SingleInstance already initialized: type="))
                << error.what();
            EXPECT_TRUE(std::string_view(error.what()).ends_with("Shop")) << error.what();
        }
        // The failed attempt must not have unregistered the first instance.
        EXPECT_EQ(Shop::Instance(), &shop);
    }
    EXPECT_EQ(Shop::Instance(), nullptr);
}
