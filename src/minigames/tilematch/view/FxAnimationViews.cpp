/*
 * Shows the abilities of a cloth: starch, strings, drawers, stitches and gold. UpdateView compares
 * the cloth's data with what is shown and switches pictures, while Execute plays a clip when the
 * cloth is being executed. The views only read the cloth and never change the rules' data.
 */
#include "FxAnimationViews.h"

#include "PlayedTiles.h"
#include "engine/canvas/text.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/clip_player.h"

namespace tiles {
void BaseFxAnimationView::MatchBrightness(const TileController& tile) {
    const float brightness = tile.Pose.brightness.now;
    // Sprites are only touched when the brightness has changed.
    if (std::exchange(brightness_, brightness) == brightness) return;
    // Searched once and then kept, so sprites that are added below the view later would not be
    // tinted.
    if (sprites_.empty())
        for (Sprite* const sprite : Owner().FindAllBelow<Sprite>(Search::All))
            sprites_.emplace_back(*sprite);
    for (const Ref<Sprite>& sprite : sprites_)
        sprite->tint = {brightness, brightness, brightness, sprite->tint.a};
}

void BaseFxAnimationView::PlayAnimation(const std::string& clip) const {
    if (ClipPlayer* const player = Owner().Find<ClipPlayer>()) player->Play(clip);
    Owner().Call("Play");  // plays its sound, if it has one
}

// An ability stops showing when it's completed, and also when the cloth is taken.
static bool IsAbilityActive(const TileController& tile, TileAbility ability) {
    return tile.Data.Has(ability) && !tile.Data.HasCompleted(ability) && !tile.IsTaken();
}

// ---------------------------------------------------------------- starch
void FrozenFxAnimationView::Members(MemberList& m) { m("listSprite", listSprite_); }

// With 3 stages and 3 pictures, the counters 3, 2 and 1 show pictures 0, 1 and 2. Counter 0 gives
// 3, which is past the last picture, so UpdateView hides them all. Higher counters stay at picture
// 0.
int FrozenFxAnimationView::StageFor(int counter, int countUnlockFrozen, int pictures) {
    if (counter < 1) return pictures;
    return std::max(std::min(countUnlockFrozen - counter, pictures - 1), 0);
}

int FrozenFxAnimationView::StageOf(const TileController& tile) const {
    const int pictures = int(listSprite_.size());
    for (const auto& [ability, counter] : tile.Data.AbilityCounterStates)
        if (ability == TileAbility::FrozenAbility && IsAbilityActive(tile, ability))
            return StageFor(counter, tile.Config().CountUnlockFrozen, pictures);
    return pictures;
}

void FrozenFxAnimationView::Execute(const TileController& tile) {
    // With three pictures, the counters 2, 1 and 0 play step_1, step_2 and step_3.
    if (tile.Data.TileState == TileState::BeingExecuted && !tile.IsTaken())
        PlayAnimation("step_" + std::to_string(std::min(StageOf(tile), 3)));
}

void FrozenFxAnimationView::UpdateView(const TileController& tile) {
    const int stage = StageOf(tile);
    for (int i = 0; i < int(listSprite_.size()); ++i)
        listSprite_[std::size_t(i)]->SetActive(i == stage);
    MatchBrightness(tile);
}

// ---------------------------------------------------------------- strings
void ChainFxAnimationView::Members(MemberList& m) { m("fullChain", fullChain_); }

void ChainFxAnimationView::UpdateView(const TileController& tile) {
    const auto& conditions = tile.Data.AbilityConditions;
    const auto lock =
        std::ranges::find(conditions, TileAbility::LockAbility, &AbilityCondition::ability);
    const bool isTied =
        IsAbilityActive(tile, TileAbility::LockAbility) && lock != conditions.end() && !lock->isMet;
    // Has to come before the return below, because the brightness can change while the strings
    // stay as they are.
    MatchBrightness(tile);
    if (std::exchange(isTied_, isTied) == isTied) return;
    fullChain_->SetActive(isTied);
    // Only reached when the state has just changed, so the strings come off once and not at each
    // update.
    if (!isTied) PlayAnimation("animation");
}

// ---------------------------------------------------------------- drawers
void GeneratorFxAnimationView::Members(MemberList& m) { m("textMesh", textMesh_); }

void GeneratorFxAnimationView::Execute(const TileController& tile) {
    if (tile.Data.TileState == TileState::BeingExecuted) PlayAnimation("animation");
}

void GeneratorFxAnimationView::UpdateView(const TileController& tile) {
    MatchBrightness(tile);
    // The text is set only when the number differs from the one shown.
    for (const auto& [ability, counter] : tile.Data.AbilityCounterStates)
        if (ability == TileAbility::GeneratorAbility && std::exchange(shown_, counter) != counter)
            textMesh_->Set(std::to_string(counter));
}

// ---------------------------------------------------------------- stitches
void GluedFxAnimationView::Members(MemberList& m) {
    m("glueSprite", glueSprite_);
    m("thread", thread_);
}

// Gives -1 for a partner on the left. One above or below counts as right, as does a missing one.
static float SideOfPartner(const TileController& tile) {
    const TileController* const partner = FindLinked(tile.Data, TileAbility::GluedAbility);
    return partner && partner->Data.MapPos.x < tile.Data.MapPos.x ? -1.0f : 1.0f;
}

void GluedFxAnimationView::Execute(const TileController& tile) {
    if (tile.Data.TileState != TileState::BeingExecuted) return;
    thread_->scale.x = SideOfPartner(tile);
    PlayAnimation("animation");
}

// Only the later cloth of a pair shows the stitches, because it's in front of its partner.
void GluedFxAnimationView::UpdateView(const TileController& tile) {
    const TileController* const partner = FindLinked(tile.Data, TileAbility::GluedAbility);
    // This compares addresses, so of two cloths that link to each other exactly one shows the
    // stitches.
    glueSprite_->SetActive(partner && partner < &tile &&
                           IsAbilityActive(tile, TileAbility::GluedAbility));
    // Beyond this line there is a partner, because the sprite is hidden without one.
    if (!glueSprite_->ActiveSelf()) return;
    // Half of the way to the partner, where the two cloths meet. A partner on the left gives -0.5
    // 0 and no rotation, and one above gives 0 0.5 and 90 degrees.
    const Vector3 middle = (partner->Data.MapPos - tile.Data.MapPos) * 0.5f;
    glueSprite_->position = ToPictures(Vector2(middle));
    glueSprite_->rotation = Quaternion::FromAngles({0, 0, middle.x == 0 ? 90.0f : 0.0f});
    MatchBrightness(tile);
}

bool GoldFxAnimationView::IsVisible(const TileController& tile) const {
    return IsAbilityActive(tile, TileAbility::GoldAbility);
}
}  // namespace tiles
