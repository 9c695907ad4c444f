#include "foundation/fibers/fiber_ctrl.h"
#include "social/chat/ViewChatState.h"
#include "social/chat/view/ChatTutorials.h"
#include "ui/views/WrittenScreen.h"

void RegisterTeamLists();

using namespace teams;

namespace {
struct Seen : ILocalStorageString {
    std::string Load() const override { return text; }
    void Save(std::string_view value) override { text = value; }
    bool Exists() const override { return !text.empty(); }
    void Delete() override { text.clear(); }
    std::string text;
};

struct ChatLessons : WrittenScreen {
    static void SetUpTestSuite() { RegisterOnce({RegisterTeamLists}); }

    ChatLessons() { files["row"] = "{ place: {}, ListEntry: {} }"; }

    TeamListWidget& ShowList() {
        return *Show(
                    R"({ place: {}, TeamListWidget: { list: "Port", loading: "Wait", empty: "Empty" },
            children: { Port: { ScrollView: { content: "Rows" }, children: { Rows: {} } }, Wait: {}, Empty: { Text: {} } } })")
                    .Find<TeamListWidget>();
    }
    static RowList<Message> RowsOf(TeamListWidget& list) {
        return {list, [](const Message&) { return "row"; }, [](Node&, const Message&, int) {}};
    }
    static Message Line(std::string id) {
        Message line;
        line.Id = std::move(id);
        return line;
    }

    static Routine Explain(int* shown) {
        ++*shown;
        while (true) co_yield NextStep;
    }

    ViewChatState chat;
    ChatTutorialQueue lessons{chat};
    Seen seen;
    int shown = 0;
};
}  // namespace

TEST_F(ChatLessons, AreShownUntilTheyAreUnderstood) {
    lessons.Register({seen, [](const Message& message) { return message.Id == "lives"; },
                      [this](ListEntry&) { return Explain(&shown); }});
    TeamListWidget& closed = ShowList();
    RowList<Message> rows = RowsOf(closed);
    rows.Apply({Line("hello")});
    lessons.ShowTutorials(closed, rows);
    EXPECT_EQ(shown, 0);
    EXPECT_TRUE(chat.DoesAllowRefresh());

    rows.Apply({Line("hello"), Line("lives")});
    lessons.ShowTutorials(closed, rows);
    lessons.ShowTutorials(closed, rows);
    Frames(2);
    EXPECT_EQ(shown, 1);
    EXPECT_FALSE(chat.DoesAllowRefresh());

    closed.Owner().Destroy();
    Frames(2);
    EXPECT_TRUE(chat.DoesAllowRefresh());
    EXPECT_EQ(seen.text, "") << "the player hasn't read it to the end";

    TeamListWidget& open = ShowList();
    RowList<Message> again = RowsOf(open);
    again.Apply({Line("lives")});
    lessons.ShowTutorials(open, again);
    Frames(1);
    EXPECT_EQ(shown, 2);
    open.Rows().Children()[0]->Call("ButtonPressRegistered");
    Frames(2);
    EXPECT_TRUE(chat.DoesAllowRefresh());
    EXPECT_NE(seen.text, "");
    lessons.ShowTutorials(open, again);
    EXPECT_EQ(shown, 2);
}
