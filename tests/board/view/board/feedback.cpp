// The sounds and the haptic feedback of a board.
#include "board/BoardFrom.h"
#include "board/matching/PlayMove.h"
#include "board/view/board/GameboardHapticFeedback.h"
#include "board/view/board/SoundEffectSystem.h"
#include "engine/files/roots.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/records/type_name.h"
#include "story/media/IManagedSoundEffectPlayer.h"

#include <gtest/gtest.h>

class BoardFeedbacks : public testing::Test {
protected:
    // Records everything that is played, by the name of its asset or pattern.
    struct Recorder final : IManagedSoundEffectPlayer, IHapticFeedback {
        std::shared_ptr<ISoundEffectPlayer> Play(const SoundEffectAsset* sound) override {
            for (const char* name : {"swap", "clear", "appear", "hit"})
                if (sound == Templates::Current().FindData<SoundEffectAsset>(
                                 std::string("SoundEffects/") + name))
                    heard += std::string(name) + ' ';
            return nullptr;
        }
        void StartHapticFeedback(HapticFeedbackType type) override {
            felt += std::string(NameOfChoice(type)) + ' ';
        }
        void BlockFeedbackForSeconds(float) override {}
        bool IsDeviceSupported() const override { return true; }

        std::string heard, felt;
    };

    static std::expected<std::string, std::string> ReadFile(const std::string& path) {
        if (path == "Board")
            return "{ world: true, VisualBoard: {}, "
                   "SoundEffectSystem: { swap: \"swap\", clearFormation: \"clear\" }, "
                   "GameboardHapticFeedback: { invalidSwapAndTap: \"Error\", "
                   "mergeIntoPowerPiece: \"Success\" } }";
        if (path == "Piece")
            return "{ world: true, VisualPiece: {}, "
                   "SoundReactions: { spawn: \"appear\", hit: \"hit\" } }";
        return "{}";
    }

    BoardFeedbacks() {
        static const bool registered = [] {
            RegisterComponent<VisualBoard>("VisualBoard");
            RegisterComponent<VisualPiece>("VisualPiece");
            RegisterComponent<SoundEffectSystem>("SoundEffectSystem");
            RegisterComponent<SoundReactions>("SoundReactions");
            RegisterComponent<GameboardHapticFeedback>("GameboardHapticFeedback");
            return true;
        }();
        static_cast<void>(registered);
    }

    void Show(GameBoard& board) {
        shown = templates.Copy("Board", tree.Root())->Find<VisualBoard>();
        shown->Owner().Find<SoundEffectSystem>()->InjectDependencies(recorder);
        shown->Owner().Find<GameboardHapticFeedback>()->Inject(recorder);
        for (const auto& part : shown->Owner().Components())
            if (auto* const system = As<VisualSystem>(*part)) system->Initialize(board, *shown);
        pieceAdded = board.Pieces().PieceAdded.Connect([this](Piece& piece) { Show(piece); });
        for (Piece& piece : board.Pieces().IteratePieces(CellsFilter::AllCells)) Show(piece);
    }
    void Show(Piece& piece) {
        if (piece.Definition().id != "n")
            templates.Copy("Piece", shown->Owner())->Find<VisualPiece>()->Created(piece, *shown);
    }

    Recorder recorder;
    Templates templates{ReadFile};
    NodeTree tree;
    VisualBoard* shown = nullptr;
    Connection pieceAdded;
};

TEST_F(BoardFeedbacks, FollowWhatHappensToThePieces) {
    const struct {
        std::initializer_list<std::string_view> board;
        SwapInputInfo move;
        const char *heard, *felt;
    } cases[] = {
        {{"RGRB", "YRYB"}, {{1, 0}, {1, 1}}, "swap clear ", "Light "},
        {{"RRGRR", "GBRBG"}, {{2, 0}, {2, 1}}, "swap appear ", "Success "},
        {{"RGRB", "GRGB"}, {{1, 0}, {2, 0}}, "", "Error "},  // no match
        {{"RGRB", "GRGB"}, {{1, 0}, {1, 0}}, "", ""},        // a tap on a normal piece
        {{"1GRB", "GRGB", "", "1 = crate*2"}, {{0, 1}, {0, 1}}, "", "Error "},
        {{"hGRB", "GRGB"}, {{0, 1}, {0, 1}}, "hit ", ""},
    };
    for (const auto& [picture, move, heard, felt] : cases) {
        SCOPED_TRACE(*picture.begin());
        Board board = BoardFrom(picture);
        Show(board);
        PlayMove(board->Input(), move, MoveSource::Player);
        Settle(board);
        tree.Update();
        EXPECT_EQ(recorder.heard, heard);
        EXPECT_EQ(recorder.felt, felt);
        recorder = {};
        shown->Owner().Destroy();
        tree.DeleteDestroyed();
    }
}

TEST_F(BoardFeedbacks, AreSilentWithoutTheirServices) {
    Node& bare = tree.AddScene("Bare");
    auto& board = bare.Add<VisualBoard>();
    board.SoundPlayer().Play(nullptr);
    EXPECT_FALSE(board.HapticFeedback().IsDeviceSupported());
    bare.Add<GameboardHapticFeedback>().Inject(recorder);
    board.HapticFeedback().StartHapticFeedback(HapticFeedbackType::Heavy);
    EXPECT_EQ(recorder.felt, "Heavy ");
}
