// The places, layers and picture sizes of people and scenes that are shown in views.
#include "story/widgets/CharacterWidget.h"
#include "story/widgets/playing/WidgetPicture.h"
#include "story/widgets/playing/WidgetPlaces.h"

#include <gtest/gtest.h>
#include <limits>

TEST(WidgetPlaces, ALayerBelongsToOneWidgetAsLongAsThereAreEnough) {
    LayerIndexProvider layers(5, 8);
    for (const int layer : {5, 6, 7, 8, 8}) EXPECT_EQ(layers.GetNextLayerIndex(), layer);
    layers.ReleaseLayer(8);
    layers.ReleaseLayer(6);
    EXPECT_EQ(layers.GetNextLayerIndex(), 6) << "8 is still in use";
}

TEST(WidgetPlaces, PeopleTakeTheHighestFreePlace) {
    CharacterWidgetOriginCalculater origins;
    const CharacterWidget first, second, third;
    EXPECT_EQ(origins.RegisterAndGetOrigin(first).y, -100);
    EXPECT_EQ(origins.RegisterAndGetOrigin(second).y, -200);
    EXPECT_EQ(origins.RegisterAndGetOrigin(first).y, -100);
    origins.Unregister(first);
    origins.Unregister(first);
    EXPECT_EQ(origins.RegisterAndGetOrigin(third).y, -100);
}

TEST(WidgetPlaces, ScenesStandSideBySide) {
    OriginCalculator origins({100, 0, 0}, {100, 0, 0});
    for (const float x : {100, 200, 300}) EXPECT_EQ(origins.GetNewOrigin().x, x);
    origins.Reset();
    EXPECT_EQ(origins.GetNewOrigin().x, 100);
}

TEST(WidgetPicture, IsNeverLargerThanTheMachineCanDraw) {
    const float none = std::numeric_limits<float>::quiet_NaN();
    const struct {
        Vector2 wanted, drawn;
    } cases[] = {{{400.9f, 200.9f}, {400, 200}},
                 {{4000, 2000}, {4000, 2000}},
                 {{0, 0}, {1, 1}},
                 {{32768, 8192}, {8192, 2048}},
                 {{none, 5}, {1, 5}}};
    for (const auto& [wanted, drawn] : cases) {
        EXPECT_EQ(WidgetPicture::ToDrawableSize(wanted).x, drawn.x);
        EXPECT_EQ(WidgetPicture::ToDrawableSize(wanted).y, drawn.y);
    }
}
