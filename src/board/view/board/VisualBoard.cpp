#include "VisualBoard.h"

#include "AddCopyOfTemplate.h"
#include "VisualPiece.h"
#include "board/game/GameBoard.h"
#include "board/matching/PlayMove.h"
#include "board/model/Directions.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/systems/IBoardStability.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "foundation/log/log.h"

#include <algorithm>
#include <set>

void VisualBoard::Initialize(GameBoard& gameBoard, ILevelAttempt& levelAttempt) {
    // CMakeLists.txt lists the folders whose pictures are in this atlas. Pictures from any other
    // folder may have to be loaded in the middle of a game.
    KeepAtlas("board");
    gameBoard_ = &gameBoard;
    levelAttempt_ = &levelAttempt;
    offsetSystem_ = Owner().Find<IVisualPositionOffsetSystem>();
    depthPerRow_ = 1 / float(std::max(gameBoard.Cells().Rows(), 1));
    connections_.push_back(gameBoard.Pieces().PieceRemoved.Connect(
        [this](Piece& piece) { HandlePieceDestroyed(piece); }));
    connections_.push_back(
        gameBoard.Pieces().PieceAdded.Connect([this](Piece& piece) { CreateVisualPiece(piece); }));
    connections_.push_back(gameBoard.Input().MadeMove.Connect(
        [this](const SwapInputInfo& info) { swap_.ShowFinishedMove(info); }));
    for (Piece& piece : gameBoard.Pieces().IteratePieces(CellsFilter::AllCells))
        CreateVisualPiece(piece);
    const auto& all = Owner().Components();
    for (std::size_t i = 0; i < all.size(); ++i) {
        if (auto* const system = As<VisualSystem>(*all[i])) system->Initialize(gameBoard, *this);
        if (auto* const playing = As<IPlayingAnimation>(*all[i])) runningAnimations.Add(*playing);
    }
}

// ---------------------------------------------------------------- services
IGameBoardSoundPlayer& VisualBoard::SoundPlayer() {
    static NullSoundPlayer silence;
    if (!soundPlayer_) soundPlayer_ = Owner().FindBelow<IGameBoardSoundPlayer>();
    return soundPlayer_ ? *soundPlayer_ : silence;
}

IHapticFeedback& VisualBoard::HapticFeedback() {
    static NullHapticFeedback none;
    if (!hapticFeedback_)
        if (const auto* const container = Owner().FindBelow<IHapticFeedbackContainer>())
            hapticFeedback_ = container->GetHapticFeedback();
    return hapticFeedback_ ? *hapticFeedback_ : none;
}

// ---------------------------------------------------------------- pieces
VisualPiece* VisualBoard::CreateVisualPieceInstance(std::string_view id, Node& parent) {
    Node* const look = AddCopyOfTemplate("GameBoard/Pieces/" + std::string(id), parent);
    if (!look) return nullptr;
    VisualPiece* const found = look->Find<VisualPiece>();
    return found ? found : &look->Add<VisualPiece>();
}

// Only logged once for each kind of piece.
static void WarnOfPieceWithoutCell(const std::string& id) {
    static std::set<std::string> told;
    if (told.insert(id).second)
        Log::Warning(LogCategory{"Board"},
                     "A piece \"{0}\" is invisible because it isn't on a cell", id);
}

void VisualBoard::CreateVisualPiece(Piece& piece) {
    if (!piece.Cell()) return WarnOfPieceWithoutCell(piece.Definition().id);
    VisualPiece* const look = CreateVisualPieceInstance(piece.Definition().id, Owner());
    if (!look) return;
    look->Created(piece, *this);
    visualPieces_[piece.Number()] = *look;
    VisualPieceCreated.Raise(piece, *look);
}

void VisualBoard::HandlePieceDestroyed(Piece& piece) {
    const auto found = visualPieces_.find(piece.Number());
    if (found == visualPieces_.end()) return;
    if (const Ref<VisualPiece> look = found->second) {
        if (auto* const handler = look->Owner().Find<IVisualPieceDestructionHandler>())
            handler->DoDestroy();
        else
            look->Owner().Destroy();
        look->Exit();
    }
    visualPieces_.erase(piece.Number());
}

VisualPiece* VisualBoard::GetVisualPiece(const Piece& piece) const {
    const auto found = visualPieces_.find(piece.Number());
    return found == visualPieces_.end() ? nullptr : found->second.Get();
}

VisualPiece* VisualBoard::TryGetVisualPiece(Coord coord) const {
    for (const auto& [number, look] : visualPieces_)
        if (const Cell* const cell = look ? look->GetPiece().Cell() : nullptr;
            cell && cell->coord == coord)
            return look.Get();
    return nullptr;
}

VisualPiece* VisualBoard::TryGetTopTappableVisualPieceInCell(Coord coord) const {
    const Cell* const cell = gameBoard_->Cells().Get(coord, CellsFilter::OnlyEnabledCells);
    if (!cell) return nullptr;
    for (const BoardLayer layer : layersTopToBottom)
        if (const Piece* const piece = cell->GetPiece(layer);
            piece && !piece->Has<TapInputPassesThroughPiece>())
            if (VisualPiece* const look = GetVisualPiece(*piece)) return look;
    return nullptr;
}

// ---------------------------------------------------------------- time
void VisualBoard::OnFixedStep() {
    if (!gameBoard_) return;
    gameBoard_->Tick();
    for (const auto& [number, piece] : visualPieces_)
        if (piece) piece->UpdateVisuals();
}

void VisualBoard::OnUpdate() {
    if (!gameBoard_) return;
    KeepAtlas("board");
    for (const auto& [number, piece] : visualPieces_)
        if (piece) piece->InterpolatePosition();
    DetectTaps();
    DetectInput();
    swap_.Step();
}

// ---------------------------------------------------------------- input
// A press on a puzzle never starts a swap.
void VisualBoard::Press() {
    wasPressed_ = true;
    const auto* const puzzles = gameBoard_->GetSystem<PhysicsPuzzleSystem>();
    if (!puzzles || !puzzles->TryFindPuzzle(InputToCoord())) detector_.Press();
}

void VisualBoard::DetectTaps() {
    const ::Press& pointer = input[PointerButton::Left];
    if (pointer.wentDown) {
        isPressed_ = std::exchange(wasPressed_, false);
        // Ignores the second press of a double click. The first one may have selected a booster,
        // which the second one would cancel.
        if (!isPressed_ && !pointer.again) PressedOutside.Raise();
    }
    if (!isPressed_ || pointer.held) return;
    isPressed_ = false;
    if (!pointer.lost) Tapped.Raise(InputToCoord());
}

void VisualBoard::DetectInput() {
    if (!CanAcceptInput()) return detector_.IgnoreInput();
    if (const auto move = detector_.Detect(); move && gameBoard_->Input().IsInputAllowed(*move))
        RegisterInput(*move);
}

bool VisualBoard::CanAcceptInput() const {
    return !swap_.IsAnimating() && gameBoard_->Input().IsBoardInteractable();
}

bool VisualBoard::IsPlaying() const {
    return swap_.IsAnimating() || !gameBoard_->Stability()->IsBoardStable();
}

void VisualBoard::RegisterInput(const SwapInputInfo& info) {
    if (info.SingleCellClick())
        PlayMove(gameBoard_->Input(), info, MoveSource::Player);
    else
        swap_.Animate(info);
}

void VisualBoard::SetCamera(Camera& camera) {
    camera_ = camera;
    BoardCameraChanged.Raise();
}

Vector2 VisualBoard::GetBoardCenter() const { return GetBoardCentre(gameBoard_->Cells()); }
Coord VisualBoard::InputToCoord() const { return ScreenPosToCoord(input.pointer); }
Vector2 VisualBoard::InputToBoardPos() const { return ScreenPosToBoardPos(input.pointer); }

Vector2 VisualBoard::ScreenPosToBoardPos(Vector2 screenPos) const {
    const Vector3 world = camera_->ScreenToWorld(Vector3(screenPos));
    const Vector2 place(Owner().WorldMatrix().Inverse()(world));
    return offsetSystem_ ? place - offsetSystem_->CameraLookupOffset() : place;
}

Coord VisualBoard::ToCoord(Vector2 place) { return NearestCell(place); }

Coord VisualBoard::ScreenPosToCoord(Vector2 screenPos) const {
    return ToCoord(ScreenPosToBoardPos(screenPos));
}

Vector3 VisualBoard::CoordToWorldPos(Coord coord) const {
    const Vector2 place = coord;
    return Owner().WorldMatrix()(offsetSystem_ ? place + offsetSystem_->CameraLookupOffset()
                                               : place);
}

Vector2 VisualBoard::CoordToScreenPoint(Coord coord) const {
    return Vector2(camera_->WorldToScreen(CoordToWorldPos(coord)));
}

Vector2 VisualBoard::CoordToViewportPoint(Coord coord) const {
    return Vector2(camera_->WorldToViewport(CoordToWorldPos(coord)));
}
