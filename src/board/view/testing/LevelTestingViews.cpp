/*
 * Implements the views of the testing flow: the list of levels, the board with its goals, moves
 * and boosters, and the message. The views don't decide what comes next. They raise events such as
 * Chosen, Closed, ReturnPressed and Dismissed, and the flow that created them waits for these. The
 * list rebuilds its buttons on each change, from the page index or the search text. The board's
 * view takes a share in the board, creates its visuals and fits them into the free area.
 */
#include "LevelTestingViews.h"

#include "InGameBoosterPanel.h"
#include "LevelTimer.h"
#include "PreGameBoosters.h"
#include "board/goals/LevelAttemptData.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "board/view/board/VisualBoard.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/input_field.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"

#include <algorithm>

// ---------------------------------------------------------------- the list
void LevelSelectView::Members(MemberList& m) {
    m("levels", levels_);
    m("previous", previous_);
    m("next", next_);
    m("clear", clear_);
    m("range", range_);
    m("search", search_);
    m("levelButton", levelButton_);
}

void LevelSelectView::Actions(ActionList& a) {
    a("InvokePrevious", [this] { Turn(-1); });
    a("InvokeNext", [this] { Turn(1); });
    a("InvokeClear", [this] {
        search_->Set("");
        Show();
    });
    a("InvokeClose", [this] { Closed.Raise(); });
}

void LevelSelectView::Initialize(const ILevelAssetDatabase& levelDatabase) {
    levelDatabase_ = &levelDatabase;
    searched_ = search_->Changed.Connect([this](const std::string&) { Show(); });
    // Opens the page with the level chosen last. With 20 levels on a page, index 45 would give
    // page 2, the third one; a negative index gives the first page.
    pageIndex_ = std::max(lastLevelIndex, 0) / LEVELS_PER_PAGE;
    Show();
}

// The index of the last page, not the number of pages. Starting from the last level's index avoids
// an empty page at the end: with 20 on a page, 40 levels give 39 / 20 = 1, so pages 0 and 1.
// Without levels it is 0.
int LevelSelectView::MaxPages() const { return std::max(NumLevels() - 1, 0) / LEVELS_PER_PAGE; }

void LevelSelectView::Turn(int direction) {
    // Turning beyond either end stays on the first or last page.
    pageIndex_ = std::clamp(pageIndex_ + direction, 0, MaxPages());
    Show();
}

void LevelSelectView::Show() {
    // Builds the list anew each time, so old buttons must go first. A search leaves pageIndex_
    // alone, and clearing it brings back the same page.
    for (Node* const old : levels_->Children()) old->Destroy();
    const std::string& search = search_->Get();
    previous_->SetActive(pageIndex_ > 0);
    next_->SetActive(pageIndex_ < MaxPages());
    clear_->SetActive(!search.empty());
    if (!search.empty()) return ShowSearchResults(search);
    const int first = pageIndex_ * LEVELS_PER_PAGE;
    const int end = std::min(first + LEVELS_PER_PAGE, NumLevels());
    // If the page has no levels, end isn't above first, and the text stays empty instead of
    // showing a reversed range.
    range_->Set(end > first ? Format("{0} - {1}", first + 1, end) : "");
    for (int i = first; i < end; ++i) ShowLevel(i, std::to_string(i + 1));
}

void LevelSelectView::ShowSearchResults(const std::string& search) {
    range_->Set("");
    const int index = ReadNumber<int>(search).value_or(-1);
    if (index >= 0 && index < NumLevels()) ShowLevel(index, search);
}

// The file "two-at-once" is shown as "two at once".
static std::string ReadableName(std::string name) {
    std::ranges::replace(name, '-', ' ');
    return name;
}

void LevelSelectView::ShowLevel(int index, const std::string& number) {
    // A level that can't be loaded still gets a button, with a dash for its name, so that the
    // other levels keep their places. Choosing it leads to the flow's message.
    const auto level = levelDatabase_->Get(index, "")->LoadAsset();
    Json values;
    values.Set("text", number + ": " + (level ? ReadableName(level->Name()) : "—"));
    Node* const button = AddCopyOfTemplate(levelButton_, *levels_, values);
    // The button gets its index here, and until then a press on it does nothing.
    if (auto* const row = button ? button->Find<LevelButton>() : nullptr)
        row->Initialize(*this, index);
}

void LevelSelectView::Choose(int index) {
    // Stored before the event is raised, so that the next list opens on this level's page.
    lastLevelIndex = index;
    Chosen.Raise(index);
}

void LevelButton::Actions(ActionList& a) {
    a("InvokeLevel", [this] {
        if (view_) view_->Choose(index_);
    });
}

// ---------------------------------------------------------------- the board
void LevelTestingGameView::Members(MemberList& m) {
    m("ground", ground_);
    m("boardArea", boardArea_);
    m("boardPivot", boardPivot_);
    m("minColumns", minBoardSize_.x);
    m("minRows", minBoardSize_.y);
    m("goalWidget", goalWidget_);
    m("movesLabel", movesLabel_);
    m("won", won_);
    m("lost", lost_);
    m("timer", timer_);
    m("boosters", boosters_);
    m("preGameBoosters", preGameBoosters_);
}

void LevelTestingGameView::Actions(ActionList& a) {
    a("InvokeReturn", [this] { ReturnPressed.Raise(); });
}

void LevelTestingGameView::OnPointer(const PointerEvent& event) {
    // Reacts only if the ground itself was pressed, and not something that lies on it.
    if (visualBoard_ && event.pressed == ground_.Get()) visualBoard_->Press();
}

void LevelTestingGameView::Initialize(std::shared_ptr<IGameboardFacade> board) {
    gameboardFacade_ = std::move(board);
    IGameboardFacade& gameboardFacade = *gameboardFacade_;
    // Creates the visuals, so it comes before everything that uses the camera, the goal panel or
    // the board's node.
    IVisualGameboardFacade& visuals = gameboardFacade.InitializeVisuals();
    visuals.SetBoardCamera(*Owner().Find<Canvas>()->GetCamera());
    visuals.InjectCollectGoalPanel(*goalWidget_);
    Node& shown = *visuals.VisualBoard();
    visualBoard_ = shown.Find<VisualBoard>();
    shown.SetLayerRecursively(Owner().layer);
    shown.SetParent(*boardPivot_);
    // Frame divides by this size and centres the board with it, so it must be known before the
    // call.
    boardSize_ = gameboardFacade.GetLevelVisualSize();
    Frame();

    // The event reports only later changes, so the first number is set by hand. The handler holds
    // the label and not this view.
    movesLabel_->Set(std::to_string(gameboardFacade.GetMovesLeft()));
    movesChanged_ = gameboardFacade.MovesChanged.Connect(
        [label = movesLabel_](int moves) { label->Set(std::to_string(moves)); });
    ShowGoals(visuals);
    InitializePanels();
}

void LevelTestingGameView::ShowGoals(IVisualGameboardFacade& visuals) {
    ILevelAttempt& attempt = gameboardFacade_->LevelAttempt();
    goalWidget_->InjectLevelAttempt(attempt);
    std::vector<std::pair<IGoalData*, VisualGoalPiece*>> goals;
    // Goals for which no icon can be created are left out of the widget.
    for (IGoalData* const goal : gameboardFacade_->GetGoalsLeft())
        if (VisualGoalPiece* const icon = visuals.CreateVisualGoalPiece(goal->IconId())) {
            icon->Initialize(goal->Colors());
            goals.emplace_back(goal, icon);
        }
    goalWidget_->SetupGoals(goals);
    // The timer is shown only if the widget has no goals and the attempt has a timer.
    if (const auto* const timer = attempt.Get<LevelAttemptTimer>(); timer && goals.empty())
        timer_->InitializeTimerGUI(*timer);
}

void LevelTestingGameView::InitializePanels() {
    // May be null, in which case the booster panel hides itself.
    IBoosterUtility* const boosters = gameboardFacade_->BoosterUtility();
    boosters_->Initialize(boosters);
    const auto* const config =
        Templates::Current().FindData<PreGameBoostersConfig>(PreGameBoostersConfig::path);
    // Falls back to a default configuration if the templates contain none.
    preGameBoosters_->Initialize(*gameboardFacade_, boosters,
                                 config ? *config : PreGameBoostersConfig());
}

void LevelTestingGameView::PlayEndSound(bool isWon) {
    visualBoard_->SoundPlayer().Play(isWon ? won_ : lost_);
}

// Called in each frame, because the window may be resized.
void LevelTestingGameView::Frame() {
    // There is nothing to fit before Initialize has found the board.
    if (!visualBoard_) return;
    const Vector2 room = boardArea_->GetRectangle().Size();
    // The narrower direction decides, and a small board is scaled as if it had the minimum size,
    // so that its pieces don't become huge. With room for 800 by 900, a board of 6 by 9 and a
    // minimum of 7 by 7, the scale is min(800 / 7, 900 / 9) = 100.
    const float scale = std::min(room.x / std::max(boardSize_.x, minBoardSize_.x),
                                 room.y / std::max(boardSize_.y, minBoardSize_.y));
    boardPivot_->scale = {scale, scale, 1};
    // Cell 0 lies on the pivot, so the middle of the board is (size - 1) / 2 cells away from it.
    // With 6 columns at scale 100 the pivot moves to -250, and the columns reach from -250 to 250.
    boardPivot_->position = {-0.5f * scale * (boardSize_.x - 1), -0.5f * scale * (boardSize_.y - 1),
                             -50};
}

// ---------------------------------------------------------------- the end
void LevelTestingMessageView::Members(MemberList& m) { m("label", label_); }

void LevelTestingMessageView::Actions(ActionList& a) {
    // ShowMessage waits for this event and then lets the flow go on.
    a("InvokeDismissed", [this] { Dismissed.Raise(); });
}

void LevelTestingMessageView::SetMessage(const std::string& message) { label_->Set(message); }
