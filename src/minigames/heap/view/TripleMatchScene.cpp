#include "TripleMatchScene.h"

#include "engine/assets/asset_loader.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/sprite.h"
#include "foundation/fibers/fiber_animation.h"
#include "minigames/frame/view/IEffectController.h"
#include "ui/views/widgets/layout/SafeArea.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace heap {
void TripleMatchScene::Members(MemberList& m) {
    m("lens", lens_);
    m("stage", stage_, "The trunk with everything in it");
    m("world", world_, "Things in here have the same places as in the rules");
    m("shelf", shelf_);
    m("drawer", drawer_, "The shelf's picture below the trunk");
    m("drawerBeside", drawerBeside_, "The shelf's picture beside the trunk");
    m("sounds", sounds_);
    m("border", border_);
    m("lowSpaceMarker", lowSpaceMarker_);
    m("lowSpaceOpacityAnimation", lowSpaceOpacity_);
    m("tapEffect", tapEffect_);
    m("collectionEffect", collectionEffect_);
    m("icons", icons_);
    m("piece", piece_);
    m("trunk", trunk_);
    m("goals", goals_, "Height of the view at the top");
    m("shelfHeight", shelfHeight_);
    m("wordsBelow", wordsBelow_);
    m("wordsBeside", wordsBeside_);
    m("leastBeside", leastBeside_);
    m("slotSpacing", spacing_);
    m("pieceSize", pieceSize_);
}

void TripleMatchScene::Show(PlayedHeap& played, IEffectController& effects) {
    played_ = &played;
    effects_ = &effects;
    border_->Owner().SetActive(false);
    Fit();
    TripleMatchGameBoard& board = played.board;
    for (const auto& piece : board.AllPieces()) AddPiece(*piece);
    connections_.push_back(
        board.TapDetector().PieceSelected.Connect([this](const TripleMatchPiece& piece) {
            Play(tapEffect_, piece.CentrePos() + Vector3{0, 0.2f, 0});
        }));
    connections_.push_back(board.Collection().PieceCollected.Connect(
        [this](const TripleMatchPiece& piece) { PlaySoundOf(piece); }));
    connections_.push_back(
        board.Collection().PieceVanished.Connect([this](const TripleMatchPiece& piece) {
            Play(collectionEffect_, piece.Pose().position + Vector3{0, 0.3f, 0});
            const auto gone = shown_.extract(&piece);
            if (!gone.empty() && gone.mapped()) gone.mapped()->Owner().Destroy();
        }));
    lowSpaceFiber_.Start(PulseLowSpaceMarker());
}

// ---------------------------------------------------------------- things
void TripleMatchScene::AddPiece(const TripleMatchPiece& piece) {
    auto& view = TypeQuery::FindImplementationOfTypeOnPrefab<PieceView>(*piece_.Copy(*world_));
    view.Show(piece);
    shown_[&piece] = view;
}

void TripleMatchScene::OnUpdate() {
    if (!played_) return;
    Fit();
    ShowBorder();
}

// Shows a white copy of the thing under the finger, a little larger and below it.
void TripleMatchScene::ShowBorder() {
    constexpr float borderSize = 1.14f, below = 1.2f;
    const TripleMatchPiece* const focused = played_->board.TapDetector().FocusedPiece();
    const auto shown = focused ? shown_.find(focused) : shown_.end();
    const bool isShown = shown != shown_.end() && shown->second;
    border_->Owner().SetActive(isShown);
    if (!isShown) return;
    const PieceView& piece = *shown->second;
    border_->SetKind(focused->ID(), Colour());
    border_->Owner().position = piece.Owner().position - Vector3{0, below, 0};
    border_->Body().rotation = piece.Body().rotation;
    border_->Body().scale = piece.Body().scale * borderSize;
}

void TripleMatchScene::Play(const Ref<IEffect>& effect, Vector3 place) const {
    if (effect) effects_->PlayEffect(*effect, Owner(), ToScene(place));
}

void TripleMatchScene::PlaySoundOf(const TripleMatchPiece& piece) {
    for (Node* const sound : sounds_->FindNodes(piece.Shape().Kind().sound)) sound->Call("Play");
}

// ---------------------------------------------------------------- places
Vector3 TripleMatchScene::ToScene(Vector3 place) const { return world_->WorldMatrix()(place); }
Vector3 TripleMatchScene::ToRules(Vector3 place) const {
    return world_->WorldMatrix().Inverse()(place);
}

Ray TripleMatchScene::RayThrough(const Camera& camera, Vector2 screen) const {
    const ::Ray ray = camera.ScreenToRay(screen);
    return {ToRules(ray.origin), ToRules(ray.origin + ray.direction * camera.far)};
}

// Works in the units of canvases, because it has to leave room for views.
void TripleMatchScene::Fit() {
    const Rect area = SafeAreaGetter::GetSafeArea();
    if (screenSize == fittedScreenSize_ && area == fittedSafeArea_) return;
    fittedScreenSize_ = screenSize;
    fittedSafeArea_ = area;
    const float unit = std::max(1080 / screenSize.x, 1920 / screenSize.y);
    const Vector2 size = screenSize * unit;
    const Rect safe{area.x * unit - size.x / 2, area.y * unit - size.y / 2, area.width * unit,
                    area.height * unit};
    const float distance = std::abs(lens_->Owner().position.z);
    lens_->fieldOfView = 2 * std::atan(size.y / 2 / distance) * 180 / std::numbers::pi_v<float>;
    const bool isBeside = size.x > size.y;
    drawer_->SetActive(!isBeside);
    drawerBeside_->SetActive(isBeside);
    if (isBeside)
        PlaceSideBySide(safe);
    else
        PlaceBelowEachOther(safe);
    PlaceCompartments();
}

void TripleMatchScene::PlaceTrunk(const Rect& room) {
    scale_ = std::min(room.width / trunk_.x, room.height / trunk_.y);
    stage_->position = room.Middle();
    stage_->scale = Vector3{1, 1, 1} * scale_;
}

// From top to bottom: the trunk, texts, and the shelf.
void TripleMatchScene::PlaceBelowEachOther(const Rect& safe) {
    const float below = shelfHeight_ + wordsBelow_.y;
    PlaceTrunk({safe.x, safe.y + below, safe.width, safe.height - goals_ - below});
    textArea_ = {safe.Middle().x - wordsBelow_.x / 2, safe.y + shelfHeight_, wordsBelow_.x,
                 wordsBelow_.y};
    shelf_->position = {safe.Middle().x, safe.y + shelfHeight_ / 2};
    shelf_->rotation = {};
}

// From left to right: the trunk, and the shelf with texts above it.
void TripleMatchScene::PlaceSideBySide(const Rect& safe) {
    PlaceTrunk(
        {safe.x + leastBeside_, safe.y, safe.width - 2 * leastBeside_, safe.height - goals_});
    const Vector2 middle = safe.Middle();
    const float half = trunk_.x * scale_ / 2, height = stage_->position.y;
    const float width = std::min(wordsBeside_.x, safe.width / 2 - half);
    const float aboveShelf = height + (CollectionArea::numSlots + 1) * spacing_ / 2;
    textArea_ = {middle.x + half, aboveShelf, width, wordsBeside_.y};
    shelf_->position = {textArea_.Middle().x, height};
    shelf_->rotation = Quaternion::FromAngles({0, 0, -90});
}

void TripleMatchScene::PlaceCompartments() {
    const float unit = Length(ToScene({1, 0, 0}) - ToScene({}));
    CollectionArea& collection = played_->board.Collection();
    const float pieceSize = pieceSize_ / unit, above = pieceSize * 0.6f * unit;
    const Vector3 eye = lens_->Owner().position;
    for (int i = 0; i < CollectionArea::numSlots; ++i) {
        const float along = (float(i) - (CollectionArea::numSlots - 1) / 2.0f) * spacing_;
        const Vector3 place = shelf_->WorldMatrix()({along, 0, 0});
        // In front of its compartment, as the player sees it.
        const Vector3 seen = LerpNoClamp(place, eye, above / std::abs(eye.z));
        collection.SetSlot(i, {ToRules(seen), pieceSize});
    }
}

// ---------------------------------------------------------------- a nearly full shelf
Routine TripleMatchScene::PulseLowSpaceMarker() {
    for (;; co_yield NextStep) {
        lowSpaceMarker_->tint.a = 0;
        while (played_->board.Collection().IsLowOnSpace())
            co_yield FiberAnimation::Animate(
                0, lowSpaceOpacity_, [this](float opacity) { lowSpaceMarker_->tint.a = opacity; });
    }
}
}  // namespace heap
