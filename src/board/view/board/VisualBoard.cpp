#include "VisualBoard.h"

#include "AddLook.h"
#include "VisualPiece.h"
#include "board/game/GameBoard.h"
#include "board/matching/PlayMove.h"
#include "engine/input/input.h"

#include <algorithm>
#include <cmath>

void VisualBoard::Initialize(GameBoard& gameBoard, ILevelAttempt& levelAttempt) {
    gameBoard_ = &gameBoard;
    levelAttempt_ = &levelAttempt;
    depthPerRow_ = 1 / float(std::max(gameBoard.Cells().Rows(), 1));
    connections_.push_back(gameBoard.Pieces().PieceRemoved.Connect(
        [this](Piece& piece) { HandlePieceDestroyed(piece); }));
    connections_.push_back(
        gameBoard.Pieces().PieceAdded.Connect([this](Piece& piece) { CreateVisualPiece(piece); }));
    for (Piece& piece : gameBoard.Pieces().IteratePieces(CellsFilter::AllCells))
        CreateVisualPiece(piece);
    const auto& all = Owner().Components();
    for (std::size_t i = 0; i < all.size(); ++i)
        if (auto* const system = As<VisualSystem>(*all[i])) system->Initialize(gameBoard, *this);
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
    Node* const look = AddLook("GameBoard/Pieces/" + std::string(id), parent);
    if (!look) return nullptr;
    VisualPiece* const found = look->Find<VisualPiece>();
    return found ? found : &look->Add<VisualPiece>();
}

void VisualBoard::CreateVisualPiece(Piece& piece) {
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
        VisualPieceLeaving.Raise(piece, *look);
        look->Owner().Destroy();
        look->Exit();
    }
    visualPieces_.erase(piece.Number());
}

VisualPiece* VisualBoard::GetVisualPiece(const Piece& piece) const {
    const auto found = visualPieces_.find(piece.Number());
    return found == visualPieces_.end() ? nullptr : found->second.Get();
}

VisualPiece* VisualBoard::TryGetTopTappableVisualPieceInCell(Coord coord) const {
    const Cell* const cell = gameBoard_->Cells().Get(coord, CellsFilter::OnlyEnabledCells);
    if (!cell) return nullptr;
    for (const BoardLayer layer : layersTopToBottom)
        if (const Piece* const piece = cell->GetPiece(layer);
            piece && !piece->Has<TapInputPassesThroughPiece>())
            return GetVisualPiece(*piece);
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
    for (const auto& [number, piece] : visualPieces_)
        if (piece) piece->DrawBetweenTicks();
    if (CanAcceptInput() && gameBoard_->MovesTracker().CurrentMoves() > 0)
        if (const auto move = detector_.Detect(); move && gameBoard_->Input().IsInputAllowed(*move))
            RegisterInput(*move);
    swap_.Step();
}

// ---------------------------------------------------------------- input
bool VisualBoard::CanAcceptInput() const {
    return !swap_.IsAnimating() && gameBoard_->Input().IsBoardInteractable();
}

void VisualBoard::RegisterInput(const SwapInputInfo& info) {
    if (info.SingleCellClick())
        PlayMove(gameBoard_->Input(), info, MoveBy::Player);
    else
        swap_.Animate(info);
}

void VisualBoard::SetCamera(Camera& camera) {
    camera_ = camera;
    BoardCameraChanged.Raise();
}

Vector2 VisualBoard::GetBoardCenter() const { return GetBoardCentre(gameBoard_->Cells()); }
Coord VisualBoard::InputToCoord() const { return ScreenPosToCoord(input.pointer); }

Coord VisualBoard::ScreenPosToCoord(Vector2 screenPos) const {
    const Vector3 place =
        Owner().WorldMatrix().Inverse()(camera_->ScreenToWorld(Vector3(screenPos)));
    return {int(std::nearbyint(place.x)), int(std::nearbyint(place.y))};
}

Vector3 VisualBoard::CoordToWorldPos(Coord coord) const {
    return Owner().WorldMatrix()(Vector3(Vector2(coord)));
}

Vector2 VisualBoard::CoordToScreenPoint(Coord coord) const {
    return Vector2(camera_->WorldToScreen(CoordToWorldPos(coord)));
}

Vector2 VisualBoard::CoordToViewportPoint(Coord coord) const {
    return Vector2(camera_->WorldToViewport(CoordToWorldPos(coord)));
}
