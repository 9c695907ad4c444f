/*
 * Builds the pictures of a level from templates and keeps them in line with the rules.
 * StructureVisuals::Show makes one copy for each stretch of wall, stove, piece of coal and pin,
 * and hands the last three the object they show. After that they look after themselves: pins and
 * stoves poll their objects in each update, while coal also listens to events and records its
 * position in fixed steps. They hold plain pointers, so the PlayedLevel must outlive them.
 */
#include "StructureVisuals.h"

#include "PlayedLevel.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/groups.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/clip_player.h"
#include "foundation/time/clock.h"
#include "minigames/frame/view/IEffectController.h"

#include <algorithm>
#include <cmath>

namespace pins {
namespace {
// CollectableObject::Angle() is in radians, but rotations are built from degrees.
constexpr float inDegrees = 57.29578f;

Quaternion TurnAlong(Vector2 way) {
    return Quaternion::FromAngles({0, 0, DirectionToDegrees(way)});
}

template <class T> T& CopyOf(const TemplatePath& path, Node& parent) {
    return TypeQuery::FindImplementationOfTypeOnPrefab<T>(*path.Copy(parent));
}
}  // namespace

// ---------------------------------------------------------------- pins
void PinVisual::Members(MemberList& m) {
    m("pinModel", pinModel_);
    m("rod", rod_);
    m("ring", ring_);
    m("fading", fading_);
    m("fadeDelay", fadeDelay_);
    m("fadeSpeed", fadeSpeed_);
}

// The node sits at the tip with its x axis towards the ring, so everything inside needs only an x.
// With the tip at (2, 3) and the ring at (5, 3), the rod is 324 long with its middle at 162, and
// the ring is at 324.
void PinVisual::Show(const Pin& pin) {
    pin_ = &pin;
    const Vector2 way = ToPictures(pin.Ring() - pin.Tip());
    Owner().position = ToPictures(pin.Tip());
    Owner().rotation = TurnAlong(way);
    rod_->size.x = Length(way);
    rod_->Owner().position.x = Length(way) / 2;
    ring_->position.x = Length(way);
}

void PinVisual::OnUpdate() {
    if (!pin_ || !pin_->IsPulled()) return;
    constexpr float framesPerSecond = 60;
    if (timePulled_ == 0) Owner().Call("Play");
    pinModel_->position.x = pin_->Moved() * picturesPerUnit;
    timePulled_ += frameClock.step;
    // With the default values, alpha falls by 0.1 * 60 = 6 per second after a delay of 0.1 s. It's
    // 1 until then, 0.4 at 0.2 s, and 0 from about 0.27 s on.
    fading_->alpha =
        std::clamp(1 - (timePulled_ - fadeDelay_) * fadeSpeed_ * framesPerSecond, 0.0f, 1.0f);
}

// ---------------------------------------------------------------- coal
void CoalVisual::Members(MemberList& m) {
    m("lump", lump_);
    m("coal", coal_);
    m("burningCoal", burningCoal_);
    m("flame", flame_);
    m("soot", soot_);
}

void CoalVisual::Show(CollectableObject& object, IEffectController& effects) {
    constexpr float secondsBetweenHits = 0.15f;
    object_ = &object;
    effects_ = &effects;
    // Both positions start out equal, so that updates before the first fixed step don't blend from
    // the origin.
    position_ = lastPosition_ = object.Position();
    ShowType();
    // ShowType comes first because it switches on the flame that is then told to play.
    connections_.push_back(object.Converted.Connect([this] {
        ShowType();
        flame_->Call("Play");
    }));
    // Coal that rattles against others can report many hits in a row, so a sound blocks further
    // ones for 0.15 s. The first hit is heard at once, as the countdown starts at 0.
    connections_.push_back(object.Hit.Connect([this](float) {
        if (secondsUntilNextSound_ > 0) return;
        secondsUntilNextSound_ = secondsBetweenHits;
        lump_->Call("Play");
    }));
    connections_.push_back(object.OnFailedToCollectObject.Connect([this] { ShowLost(); }));
}

void CoalVisual::ShowType() {
    const bool burns = object_->CollectableType() == CollectableObjectType::BurningCoal;
    coal_->SetActive(!burns);
    burningCoal_->SetActive(burns);
    flame_->SetActive(burns);
}

void CoalVisual::ShowLost() {
    // The effect goes under the parent, because the coal's own node is switched off right
    // afterwards and would take its children with it.
    if (soot_) effects_->PlayEffect(*soot_, *Owner().Parent(), Owner().WorldPosition());
    Owner().SetActive(false);
}

void CoalVisual::OnFixedStep() {
    // The new position moves in and the one it replaces becomes the last one, so the pair covers
    // exactly one step.
    if (object_) lastPosition_ = std::exchange(position_, object_->Position());
}

// Coal that a stove has taken goes on falling behind the stove's front.
void CoalVisual::OnUpdate() {
    constexpr float sinkingSpeed = 700, depthOfStove = 90;
    if (!object_) return;
    secondsUntilNextSound_ -= frameClock.step;
    // The sinking is added on top of the position from the rules and exists only in the picture.
    // At 700 per second the coal passes the depth of 90 after about 0.13 s and is then switched
    // off.
    if (object_->IsCollected()) sunk_ += sinkingSpeed * frameClock.step;
    // Updates and fixed steps don't coincide, so the picture blends the last two steps and trails
    // the rules by up to one step. From 4 to 6 with a fraction of 0.25, the place is 4.5, or 486
    // in pictures.
    const Vector2 place =
        ToPictures(LerpNoClamp(lastPosition_, position_, frameClock.stepFraction));
    Owner().position = {place.x, place.y - sunk_};
    lump_->rotation = Quaternion::FromAngles({0, 0, object_->Angle() * inDegrees});
    if (sunk_ > depthOfStove) Owner().SetActive(false);
}

// ---------------------------------------------------------------- stoves
void StoveVisual::Members(MemberList& m) {
    m("initialStove", initialStove_);
    m("completedLevelStove", completedLevelStove_);
    m("takesCoal", takesCoal_, "Shown if the stove takes nothing else");
    m("takesBurningCoal", takesBurningCoal_);
    m("gulp", gulp_, "Plays \"Gulp\" for each piece of coal");
}

void StoveVisual::Show(const Structure& structure, const ObjectsCollector& stove) {
    structure_ = &structure;
    stove_ = &stove;
    Owner().position = ToPictures(stove.Mouth());
    // Neither sign is shown if the stove reports a type other than these two.
    const CollectableObjectType takes = stove.SpecificAcceptedCollectableType();
    takesCoal_->SetActive(takes == CollectableObjectType::Coal);
    takesBurningCoal_->SetActive(takes == CollectableObjectType::BurningCoal);
    completedLevelStove_->SetActive(false);
}

void StoveVisual::OnUpdate() {
    if (!structure_) return;
    const bool isComplete = structure_->GetState() == GameState::ObjectsCollected;
    // The initial stove being active doubles as the mark that the change is still to come, so it
    // happens once.
    if (isComplete && initialStove_->ActiveSelf()) {
        initialStove_->SetActive(false);
        completedLevelStove_->SetActive(true);
        completedLevelStove_->Call("Play");
    }
    // The exchange stores the new amount while comparing it with the old one. Two pieces taken
    // between two updates make one gulp.
    if (stove_->TakenAmount() == std::exchange(taken_, stove_->TakenAmount())) return;
    gulp_->Play("Gulp");
    gulp_->Owner().Call("Play");
}

// ---------------------------------------------------------------- the whole structure
void StructureVisuals::Members(MemberList& m) {
    m("wall", wall_);
    m("pin", pin_);
    m("coal", coal_);
    m("stove", stove_);
    m("walls", walls_);
    m("pins", pins_);
    m("heap", heap_);
    m("stoves", stoves_);
}

// The picture has round ends, which overlap in corners.
void StructureVisuals::ShowWall(Vector2 from, Vector2 to) {
    auto& line = CopyOf<Sprite>(wall_, *walls_);
    // Adding the thickness lengthens the line by half of it at each end, so that the middle of
    // each round end lies on the wall's end point. A wall 2 units long and 20 thick becomes 216 +
    // 20 = 236.
    line.size.x = Length(ToPictures(to - from)) + line.size.y;
    line.Owner().position = ToPictures((from + to) / 2);
    line.Owner().rotation = TurnAlong(to - from);
}

void StructureVisuals::Show(PlayedLevel& played, IEffectController& effects) {
    // The points of a wall are stored as a flat list of x and y, and each is joined to the one
    // before. Six numbers are three points and give two lines; fewer than four numbers give none.
    for (const Numbers& points : played.level.walls)
        for (std::size_t i = 1; i < points.size() / 2; ++i)
            ShowWall(PointAt(points, i - 1), PointAt(points, i));
    Structure& structure = played.structure;
    for (const ObjectsCollector& stove : structure.ObjectCollectors())
        CopyOf<StoveVisual>(stove_, *stoves_).Show(structure, stove);
    for (CollectableObject& object : structure.CollectableObjects())
        CopyOf<CoalVisual>(coal_, *heap_).Show(object, effects);
    for (const Pin& pin : structure.Pins()) CopyOf<PinVisual>(pin_, *pins_).Show(pin);
}
}  // namespace pins
