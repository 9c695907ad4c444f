/*
 * Picks the picture behind a level from the story's location and the level's difficulty. Inject
 * brings the first and UpdateVisuals the second; they can come in either order, because each
 * stores its part and lets Show choose again from both.
 */
#include "StoryPlaceImage.h"

#include "engine/draw/picture.h"
#include "level/session/LevelPlayingContext.h"
#include "story/locations/ILocationSwitcher.h"
#include "story/locations/Location.h"

#include <algorithm>

void StoryPlacePictures::Members(MemberList& m) {
    m("scene", scene);
    m("day", day);
    m("evening", evening);
}

void StoryPlaceImage::Members(MemberList& m) {
    m("image", image_);
    m("places", places_);
    m("isEvening", isEvening_, "Used until a level is shown");
}

void StoryPlaceImage::Inject(ILocationSwitcher& story) {
    locationSwitcher_ = &story;
    Show();
}

void StoryPlaceImage::UpdateVisuals(const LevelPlayingContext& context) {
    isEvening_ =
        context.IsDifficultyAFullMatch("Hard") || context.IsDifficultyAFullMatch("VeryHard");
    Show();
}

void StoryPlaceImage::Show() {
    // Null before Inject has been called, in which case the first place is shown.
    const Location* const location =
        locationSwitcher_ ? locationSwitcher_->CurrentLocation() : nullptr;
    auto place = places_.begin();
    if (location)
        place = std::ranges::find(places_, location->scene.guid, &StoryPlacePictures::scene);
    if (place == places_.end()) place = places_.begin();
    // With no places at all, begin equals end, and the image keeps its picture.
    if (place != places_.end()) image_->picture = isEvening_ ? place->evening : place->day;
}
