// The views in which developers play single levels: the list, the board with its goals, and the
// result.
#pragma once
#include "board/view/goals/VisualCollectGoalWidget.h"
#include "engine/canvas/pointer.h"
#include "engine/node/template_path.h"
#include "level/databases/ILevelAssetDatabase.h"
#include "ui/sounds/SoundEffectAsset.h"
#include "ui/views/stack/GenericView.h"

class InGameBoosterPanel;
class InputField;
class LevelTimer;
class PreGameBoosters;
class Text;
class VisualBoard;
struct IGameboardFacade;
struct IVisualGameboardFacade;

// Shows ten levels per page, and opens at the level that was played last.
class LevelSelectView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialize(const ILevelAssetDatabase& levelDatabase);
    void Choose(int index);
    int NumLevels() const { return levelDatabase_->NumAvailable(); }

    Event<int> Chosen;
    Event<> Closed;

    static constexpr int LEVELS_PER_PAGE = 10;
    static inline int lastLevelIndex = -1;

private:
    int MaxPages() const;
    void Turn(int direction);
    void Show();
    void ShowSearchResults(const std::string& search);
    void ShowLevel(int index, const std::string& number);

    Ref<Node> levels_, previous_, next_, clear_;
    Ref<Text> range_;
    Ref<InputField> search_;  // for the number of a level, counted from 0
    Connection searched_;
    TemplatePath levelButton_;
    const ILevelAssetDatabase* levelDatabase_ = nullptr;
    int pageIndex_ = 0;
};

// A level in the list.
class LevelButton : public Component {
public:
    void Actions(ActionList& a) override;
    void Initialize(LevelSelectView& view, int index) {
        view_ = view;
        index_ = index;
    }

private:
    Ref<LevelSelectView> view_;
    int index_ = 0;
};

// Fits the board into the space between its panels.
class LevelTestingGameView : public GenericView, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    // Keeps the board alive as long as the view.
    void Initialize(std::shared_ptr<IGameboardFacade> gameboardFacade);
    void OnUpdate() override { Frame(); }
    void PlayEndSound(bool isWon);

    int HandledActions() const override { return int(PointerAction::Down); }
    void OnPointer(const PointerEvent& event) override;

    Event<> ReturnPressed;

private:
    void Frame();
    void ShowGoals(IVisualGameboardFacade& visuals);
    void InitializePanels();

    std::shared_ptr<IGameboardFacade> gameboardFacade_;
    Ref<Node> ground_, boardArea_, boardPivot_;
    Vector2 minBoardSize_;  // in cells
    Ref<VisualCollectGoalWidget> goalWidget_;
    Ref<Text> movesLabel_;
    SoundEffect won_, lost_;
    Ref<LevelTimer> timer_;
    Ref<InGameBoosterPanel> boosters_;
    Ref<PreGameBoosters> preGameBoosters_;
    Ref<VisualBoard> visualBoard_;
    Vector2 boardSize_;
    Connection movesChanged_;
};

class LevelTestingMessageView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetMessage(const std::string& message);

    Event<> Dismissed;

private:
    Ref<Text> label_;
};
