/*
 * Checks the life of pieces from creation to removal, the components and states they're made of,
 * the cells they cover and the lists that follow them. Some tests need components of their own, so
 * they define kinds of pieces in OwnPieces and get a small board without systems. Others build a
 * board from a picture and compare the picture afterwards. The order of events is recorded as
 * text, including whether the piece still had its cell. The tests at the end change pieces behind
 * the back of trackers and counters to see what those notice.
 */
#include "board/BoardFrom.h"
#include "board/attacks/Health.h"
#include "board/model/ColorableState.h"
#include "board/model/PieceTrackingList.h"
#include "board/model/StaticMultiCellLayout.h"
#include "foundation/fibers/routine.h"

#include <gtest/gtest.h>

namespace {
// A board with its own kinds of pieces. Each kind is a name and its components.
struct OwnPieces {
    using Components = PieceDefinition::Components;

    // Each component is a unique_ptr that is moved into the list. The fold runs from left to
    // right, so the components keep the order of the arguments, which matters when they share a
    // state.
    void Add(std::string id, auto... components) {
        Components list;
        (list.push_back(std::move(components)), ...);
        kinds.push_back(std::make_unique<PieceDefinition>(std::move(id), std::move(list)));
    }

    // Moves the kinds into the definitions, so it's called once, after every Add. Resizing alone
    // creates no cells, which is why the loop goes over locations and not over cells.
    GameBoard& MakeBoard() {
        definitions = PieceDefinitions(std::move(kinds));
        board = std::make_unique<GameBoard>(settings, definitions, 1);
        board->Cells().Resize(3, 3);
        for (const Coord at : board->Cells().IterateLocations(CellsFilter::AllCells))
            board->Cells().CreateCell(at);
        return *board;
    }

    std::vector<std::unique_ptr<PieceDefinition>> kinds;
    GameBoardSettings settings;
    PieceDefinitions definitions;
    // Declared last, so it's destroyed before the settings and definitions it was built with.
    std::unique_ptr<GameBoard> board;
};

// Replaces the death of a piece by a routine that yields twice, so the piece leaves in the second
// tick after Die().
struct DiesInTwoTicks final : PieceComponent {
    static Routine Sequence() {
        co_yield NextStep;
        co_yield NextStep;
    }

    void PieceInitialized(Piece& piece) const override {
        piece.InstallDeathSequence([](Piece&) { return Sequence(); });
    }
};

// Records the board's events about pieces, and whether the pieces still have a cell.
struct Story {
    explicit Story(Pieces& pieces) {
        Listen(pieces.PieceAdded, "added");
        Listen(pieces.PieceCollectedForGoal, "collected");
        Listen(pieces.PieceRemoved, "removed");
    }

    void Listen(Event<Piece&>& event, std::string name) {
        kept.push_back(event.Connect([this, name](Piece& piece) { Add(name, piece); }));
    }

    // These two events belong to the piece and not to the board, so a test has to ask for them for
    // each piece. The handlers refer to the piece, which must therefore stay alive as long as they
    // can be called.
    void Listen(Piece& piece) {
        kept.push_back(piece.DeathSequenceStarted.Connect([&] { Add("dying", piece); }));
        kept.push_back(piece.Removed.Connect([&] { Add("gone", piece); }));
    }

    void Add(const std::string& name, const Piece& piece) {
        // The cell is read while the event is being raised, so "nowhere" would show that a piece
        // lost its cell too early.
        text += name + (piece.Cell() ? " " : " nowhere ");
    }

    std::string Take() { return std::exchange(text, ""); }

    std::string text;
    std::vector<Connection> kept;
};
}  // namespace

TEST(Pieces, EventsOfTheirLifeAreRaisedInOrder) {
    OwnPieces own;
    own.Add("plain");
    own.Add("slow", std::make_unique<DiesInTwoTicks>());
    GameBoard& board = own.MakeBoard();
    Story story(board.Pieces());

    Piece& plain = *board.Pieces().CreatePieceAt("plain", {0, 0});
    story.Listen(plain);
    plain.Die();
    plain.Die();
    // A piece without a delay goes through its whole life inside the first Die(), and the second
    // call adds nothing. It still has its cell during every event and loses it only afterwards.
    EXPECT_EQ(story.Take(), "added dying collected removed gone ");
    EXPECT_EQ(plain.Cell(), nullptr);
    // The piece object can still be read after it has left the board.
    EXPECT_TRUE(plain.IsDying());

    Piece& slow = *board.Pieces().CreatePieceAt("slow", {0, 0});
    story.Listen(slow);
    // The dying event is raised at once, but the goal and the removal wait for the end of the
    // death sequence.
    slow.Die();
    TickOnce(board);
    EXPECT_EQ(story.Take(), "added dying ");
    TickOnce(board);
    EXPECT_EQ(story.Take(), "collected removed gone ");
}

// Remove() ends the life of a dying piece at once and without collecting it. Neither a second
// Remove() nor the rest of the death sequence may report it again. The story starts after the
// piece was made, so there is no "added" either.
TEST(Pieces, LeaveOnlyOnce) {
    OwnPieces own;
    own.Add("slow", std::make_unique<DiesInTwoTicks>());
    GameBoard& board = own.MakeBoard();
    Piece& piece = *board.Pieces().CreatePieceAt("slow", {0, 0});
    Story story(board.Pieces());
    piece.Die();
    board.Pieces().Remove(piece);  // something else removes it while it's dying
    board.Pieces().Remove(piece);
    while (board.IsLogicRunning()) TickOnce(board);
    EXPECT_EQ(story.Take(), "removed ");
    EXPECT_EQ(board.Pieces().Count(), 0u);
}

TEST(Pieces, AreMadeOnlyWhereTheyFit) {
    const Board board = BoardFrom({"R#"});
    Pieces& pieces = board->Pieces();
    Story story(pieces);
    EXPECT_EQ(pieces.CreatePieceAt("", {0, 0}), nullptr);
    // The missing cell is noticed before the unknown name, so this returns null, while the same
    // name at an existing cell throws.
    EXPECT_EQ(pieces.CreatePieceAt("nobody", {1, 0}), nullptr);
    EXPECT_THROW(pieces.CreatePieceAt("nobody", {0, 0}), std::logic_error);
    EXPECT_THROW(pieces.CreatePieceAt("b", {0, 0}), std::logic_error);  // the place is taken
    // The failed attempts must leave nothing behind, neither an event nor a half-made piece.
    EXPECT_EQ(story.Take(), "");
    EXPECT_EQ(PictureOf(board), "R#");
    EXPECT_EQ(pieces.ClonePieceAt(nullptr, {0, 0}), nullptr);
}

TEST(Pieces, ClonesGetCopiesOfTheStates) {
    const Board board = BoardFrom({"1.", "", "1 = crate*1"});
    const Piece& original = board.At(0, 0);
    const Piece& clone = *board->Pieces().ClonePieceAt(&original, {1, 0});
    EXPECT_EQ(PictureOf(board), "11\n\n1 = crate*1");
    // The clone has the same 1 hit point left, but in a state of its own, so later hits on one
    // don't change the other.
    EXPECT_NE(clone.GetState<HealthState>(), original.GetState<HealthState>());
}

// Die() would take a piece out of the list that is being walked, and that is refused with an
// exception. Code that wants to kill several pieces has to gather them before it starts.
TEST(Pieces, CannotChangeDuringIteration) {
    const Board board = BoardFrom({"RG"});
    const auto killAll = [&] {
        for (Piece& piece : board->Pieces().IteratePieces(CellsFilter::AllCells)) piece.Die();
    };
    EXPECT_THROW(killAll(), std::logic_error);
}

TEST(PieceDefinition, AnswersByClassAndByInterface) {
    struct Marker {
        virtual ~Marker() = default;
    };
    struct First final : PieceComponent, Marker {};
    struct Second final : PieceComponent, Marker {};
    PieceDefinition::Components components;
    components.push_back(std::make_unique<First>());
    components.push_back(std::make_unique<Second>());
    const PieceDefinition definition("test", std::move(components));

    EXPECT_TRUE(definition.HasComponent<Second>());
    // An interface isn't known to the definition until someone has looked for it with
    // FindComponentImplementing. After that search the answer is remembered, and the same question
    // is answered with true below.
    EXPECT_FALSE(definition.HasComponent<Marker>());
    EXPECT_FALSE(definition.HasComponent<PieceComponent>());
    const auto* const first = definition.GetComponent<First>();
    // Both components implement the interface, and the one added first wins. The cast is needed
    // because the Marker part may lie at another address than the component.
    EXPECT_EQ(definition.FindComponentImplementing<Marker>(), static_cast<const Marker*>(first));
    EXPECT_TRUE(definition.HasComponent<Marker>());
    EXPECT_EQ(definition.GetComponent<Marker>(), static_cast<const Marker*>(first));
    EXPECT_EQ(definition.FindComponentImplementing<ICustomGoalCollectable>(), nullptr);
    // A search that found nothing doesn't make the interface count as present.
    EXPECT_FALSE(definition.HasComponent<ICustomGoalCollectable>());
    EXPECT_TRUE(definition.HasComponentWithID(ClassNumber<First>()));
    EXPECT_FALSE(definition.HasComponentWithID(-1));
}

// Both components work on one state, in the order they were added: 0 + 2 = 2, then 2 * 2 = 4. In
// the opposite order the result would be 2.
TEST(PieceDefinition, ComponentsMayShareAState) {
    struct Sum : StateBase<Sum> {
        int value = 0;
    };
    struct Adds final : ComponentWithState<Sum> {
        void SetInitialState(Sum& state) const override { state.value += 2; }
    };
    struct Doubles final : ComponentWithState<Sum> {
        void SetInitialState(Sum& state) const override { state.value *= 2; }
    };
    OwnPieces own;
    own.Add("both", std::make_unique<Adds>(), std::make_unique<Doubles>());
    const Piece& piece = own.MakeBoard().Pieces().InstantiatePiece("both");
    EXPECT_EQ(piece.States().IterateStates().size(), 1u);
    EXPECT_EQ(piece.GetState<Sum>()->value, 4);
}

// The line in a message is the one with the unknown name, counted from 1, so both texts have a
// line break before the mistake. For an unknown hit type and for text that ends too early, only
// the failure is checked.
TEST(PieceDefinitions, ReportUnreadableParts) {
    GameAssets();
    const struct {
        std::string_view text, problem;
    } cases[] = {
        {"{ a: { hits: \"Power\",\n Helth: {} } }",
         "line 2: unknown name \"Helth\": no Register…() function adds it"},
        {"{ a: {\n hit: \"Power\" } }", "line 2: unknown name \"hit\""},
    };
    for (const auto& [text, problem] : cases) {
        const auto read = PieceDefinitions::Read(text);
        ASSERT_FALSE(read) << text;
        EXPECT_EQ(read.error(), problem);
    }
    EXPECT_FALSE(PieceDefinitions::Read("{ a: { hits: \"Clack\" } }"));
    EXPECT_FALSE(PieceDefinitions::Read("{ a: "));
}

// The cell marked 2 is the primary cell and the others are covered by the same piece. At (1,0) it
// covers x = 1 to 2 and y = 0 to 1, so its centre is (1.5, 0.5).
TEST(CellOccupancy, CoversAShape) {
    const Board board = BoardFrom({"....", ".11.", ".21.", "", "1 = (block)", "2 = block"});
    Piece& block = board.At(1, 0);
    const auto& state = *block.GetState<StaticMultiCellState>();
    int changes = 0;
    block.KeepConnection(block.CellOccupancy()->PrimaryCellChanged.Connect([&] { ++changes; }));
    const auto moveTo = [&](Coord at) { block.SetCell(board->Cells().GetAll(at)); };

    EXPECT_EQ(state.CalculateSize(), (Coord{2, 2}));
    EXPECT_EQ(state.CalculateCentroid(), (Vector2{1.5f, 0.5f}));
    moveTo({2, 0});  // it already covers some of these cells
    EXPECT_EQ(PictureOf(board), "....\n..11\n..21\n\n1 = (block)\n2 = block");
    // The shape would need x = 4 on a board that is 4 wide. The piece then gives up all its cells
    // instead of covering only a part.
    moveTo({3, 0});  // over the edge
    EXPECT_EQ(block.Cell(), nullptr);
    EXPECT_EQ(PictureOf(board), "....\n....\n....");
    // One change for each move, and the loss of the cell counts as one too.
    EXPECT_EQ(changes, 2);
}

// The block would need (2,2), where R lies, and G would need (1,1), which the block covers. A
// refused move must leave every piece where it was, not half moved.
TEST(CellOccupancy, PieceStaysIfItsNewPlaceIsTaken) {
    const std::string_view picture = "..R\n11.\n21G\n\n1 = (block)\n2 = block";
    const Board board = BoardFrom({picture});
    for (const Coord from : {Coord{0, 0}, Coord{2, 0}})
        EXPECT_THROW(board.At(from.x, from.y).SetCell(board->Cells().GetAll({1, 1})),
                     std::logic_error);
    EXPECT_EQ(PictureOf(board), picture);
}

// The list keeps a piece that was red when the list was made, even after it turns blue. The clone
// is already blue when it's added, so it isn't taken in, and the count stays 1.
TEST(PieceTrackingList, TestsPiecesOnlyWhenTheyAreAdded) {
    const Board board = BoardFrom({"RG."});
    Pieces& pieces = board->Pieces();
    const auto isRed = [](const Piece& piece) {
        return ColorableState::TryGetColour(&piece) == MatchColors::Red;
    };
    PieceTrackingList red(pieces, isRed);
    std::string story;
    const Connection added = red.Added.Connect([&](Piece&) { story += "+"; });
    const Connection removed = red.Removed.Connect([&](Piece&) { story += "-"; });

    Piece& changed = board.At(0, 0);
    changed.GetState<ColorableState>()->SetColors(MatchColors::Blue);
    pieces.ClonePieceAt(&changed, {2, 0});
    EXPECT_EQ(red.Count(), 1u);
    pieces.Remove(board.At(1, 0));
    // The green piece was never in the list, so its removal isn't reported.
    EXPECT_EQ(story, "");
    pieces.Remove(changed);
    EXPECT_EQ(story, "-");
}

TEST(PieceCountTracker, CountsByKind) {
    const Board board = BoardFrom({"RGb"});
    const PieceCountTracker counts(board->Pieces());
    // R and G are the same kind in different colours, and the count doesn't look at the colour.
    EXPECT_EQ(counts.NumberOfPiecesWithId("n"), 2);
    board->Pieces().Remove(board.At(2, 0));
    board->Pieces().CreatePieceAt("v", {2, 0});
    EXPECT_EQ(counts.NumberOfPiecesWithId("b"), 0);
    EXPECT_EQ(counts.NumberOfPiecesWithId("v"), 1);
    // A kind that has never been on the board counts as 0.
    EXPECT_EQ(counts.NumberOfPiecesWithId("h"), 0);
}

// Three red pieces beat two green ones until two of the red ones are busy, which leaves 1 against
// 2. The last piece has no colour and must not win.
TEST(Pieces, FindTheMostFrequentIdleColour) {
    const Board board = BoardFrom({"GRRRG?"});
    board.At(5, 0).GetState<ColorableState>()->SetColors(MatchColors::None);
    const auto most = [&] { return GetMostFrequentNonBusyColorForId(board->Pieces(), "n"); };
    EXPECT_EQ(most(), MatchColors::Red);
    struct Busy final : IBusyState {};
    for (const int x : {1, 2}) board.At(x, 0).Busyness().Set(std::make_shared<Busy>());
    EXPECT_EQ(most(), MatchColors::Green);
    // With no piece of that kind on the board the answer is None.
    EXPECT_EQ(GetMostFrequentNonBusyColorForId(board->Pieces(), "crate"), MatchColors::None);
}
