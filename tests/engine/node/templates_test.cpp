/*
 * Checks how node trees are built from templates written in a loose form of JSON. The fixture
 * keeps the files as texts in a map and hands Templates a function that reads from it, so a test
 * can add or replace a file before it's first read. Originals are made from these texts, and
 * copies of them are placed below a screen of a fixed size, from which the expected areas follow.
 * Some mistakes are thrown as one error with a line per fault, others only go to the log, which a
 * transport of the fixture collects.
 */
#include "engine/node/templates.h"

#include "engine/node/component_classes.h"
#include "engine/node/named_call.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "engine/node/scene_loading.h"
#include "engine/node/template_path.h"
#include "failures.h"
#include "foundation/log/logger.h"
#include "foundation/text/strings.h"
#include "foundation/values/colour.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>

namespace {
struct Label : Component {
    void Members(MemberList& m) override {
        m("text", text);
        m("size", size);
        m("colour", colour);
    }
    // Counts the calls, so that a test can tell that a copy is told once, however many templates
    // gave it values.
    void OnMembersRead() override { ++timesRead; }

    std::string text;
    int size = 30, timesRead = 0;
    Colour colour;
};

struct Push : Component {
    void Members(MemberList& m) override { m("click", click); }
    NamedCall click;
};

// Has one member of each kind that must be carried over to a copy: references to a node and to a
// component, a list of records which hold references themselves, and the path of another template.
struct GiftsView : Component {
    struct Tab {
        std::string title;
        Ref<Node> page;
        void Members(MemberList& m) {
            m("title", title);
            m("page", page);
        }
    };

    void Members(MemberList& m) override {
        m("rows", rows);
        m("hint", hint);
        m("tabs", tabs);
        m("row", row);
    }
    void Actions(ActionList& a) override {
        // The button in the dialog finds this by name from further below and so closes the whole
        // view.
        a("Close", [this] { Owner().Destroy(); });
    }

    Ref<Node> rows;
    Ref<Label> hint;
    std::vector<Tab> tabs;
    TemplatePath row;
};

// Creating a copy copies the same template again, which would never end by itself.
struct Nest : Component {
    void OnCreated() override { Templates::Current().Copy("Nest", Owner()); }
};

struct LogLines : ITransport {
    void Log(LogLevel, std::string_view, std::string_view message) override {
        all.append(message).append("\n");
    }
    std::string all;
};

struct TemplatesTest : testing::Test {
    // Classes and palette names are registered for the whole program, so once for all tests is
    // enough. The texts below can use just these names, besides those the engine knows itself.
    static void SetUpTestSuite() {
        RegisterComponent<Label>("Label");
        RegisterComponent<Push>("Push");
        RegisterComponent<GiftsView>("GiftsView");
        RegisterComponent<Nest>("Nest");
        Palette::Set("plum", Colour::FromHex(0x7D4A64));
    }

    TemplatesTest() {
        // The areas expected in the tests are worked out from this size.
        screen.AddRectangle().SetSize({1000, 2000});
        Logger::Shared().AddTransport(log);
    }
    // The logger is shared and outlives the fixture, so the transport has to be taken out again.
    ~TemplatesTest() override { Logger::Shared().RemoveTransport(*log); }

    std::string FaultsOf(const std::string& text) {
        files["T"] = text;
        // A fresh set of templates, because one that had already read "T" would still hold the
        // original of the former text.
        Templates fresh(readFile);
        try {
            fresh.FindOriginal("T");
            return "none";
        } catch (const TemplateError& error) {
            return error.what();
        }
    }

    // Three templates that build on each other. A button offers its caption and click under short
    // names. The dialog contains such a button and offers the button's text in turn as "no"; its
    // "inside" sends the children of whoever builds on it into Panel/Body. Gifts is like the
    // dialog, so its Hint and List end up in that body, and "change" gives values to a node it got
    // from the dialog.
    std::map<std::string, std::string> files{{"ui/Button", R"({
            place: { width: 360, height: 120 },
            Push: {},
            offers: { text: "Caption/Label.text", click: "Push.click" },
            children: { Caption: { Label: { size: 48, colour: "plum 60" } } },
        })"},
                                             {"ui/Dialog", R"({
            inside: "Panel/Body",
            offers: { title: "Panel/Title/Label.text", no: "Panel/Close.text" },
            children: { Panel: {
                place: { width: 900, height: 1200 },
                children: {
                    Title: { place: { top: 40, height: 80 }, Label: {} },
                    Body: { place: { top: 160, bottom: 40, left: 40, right: 40 }, Column: { spacing: 20 } },
                    Close: { like: "ui/Button", place: { top: 0, right: 0, width: 96 }, text: "x", click: "Close" },
                },
            } },
        })"},
                                             {"Gifts", R"({
            like: "ui/Dialog",  // panel, title, body
            title: "Presents",
            GiftsView: { rows: "Rows", hint: "Hint", tabs: [{ title: "new", page: "List" }], row: "ui/Button" },
            children: {
                Hint: { place: { height: 50 }, Label: { text: "From friends" } },
                List: { place: { grow: 1 }, children: { Rows: { active: false } } },
            },
            change: { "Close": { text: "Later", scale: 0.5 } },
        })"}};
    std::shared_ptr<LogLines> log = std::make_shared<LogLines>();
    RecordedFailures failures;
    // The map is searched at each call, so files added later by a test are found too.
    Templates::ReadFile readFile =
        [this](const std::string& path) -> std::expected<std::string, std::string> {
        if (const auto file = files.find(path); file != files.end()) return file->second;
        return std::unexpected("no such file");
    };
    // Must be declared after readFile, which it's constructed from.
    Templates templates{readFile};
    NodeTree tree;
    Node& screen = tree.CurrentScene().AddChild("Screen");
};
}  // namespace

TEST_F(TemplatesTest, ReferencesInACopyPointIntoTheCopy) {
    // The second round shows that references lead neither into the original nor into the first
    // copy, which is deleted by then.
    for (int i = 0; i < 2; ++i) {
        Node& view = *templates.Copy("Gifts", screen);
        auto& gifts = *view.Find<GiftsView>();
        EXPECT_EQ(gifts.rows.Get(), view.FindNode("Panel/Body/List/Rows"));
        EXPECT_EQ(&gifts.hint->Owner(), view.FindNode("Panel/Body/Hint"));
        EXPECT_EQ(gifts.tabs.at(0).page.Get(), view.FindNode("Panel/Body/List"));
        // The title is set through the name that the dialog offers for Panel/Title/Label.text.
        EXPECT_EQ(view.FindNode("Panel/Title")->Find<Label>()->text, "Presents");
        EXPECT_EQ(view.FindNode("Panel/Title")->Find<Label>()->timesRead, 1);

        Node& close = *view.FindNode("Panel/Close");
        // The dialog sets "x" and the change in Gifts comes later, so it wins.
        EXPECT_EQ(close.FindNode("Caption")->Find<Label>()->text, "Later");
        // The number after the palette name is the opacity in percent.
        EXPECT_EQ(close.FindNode("Caption")->Find<Label>()->colour,
                  Colour::FromHex(0x7D4A64).WithAlpha(0.6f));
        EXPECT_EQ(close.scale, Vector3(0.5f, 0.5f, 0.5f));
        // The dialog gives just the width, so the height of 120 from the button's own place
        // remains.
        EXPECT_EQ(close.GetRectangle().Size(), Vector2(96, 120));
        // The body is 900 - 40 - 40 = 820 wide and 1200 - 160 - 40 = 1000 high. The hint takes 50
        // and the spacing 20, which leaves 930 for the list, the only one that grows.
        EXPECT_EQ(view.FindNode("Panel/Body/List")->GetRectangle().Size(), Vector2(820, 930));

        // The call names no node, so "Close" is looked for upwards from the button until the
        // GiftsView on the top node answers and destroys it.
        EXPECT_TRUE(close.Find<Push>()->click.Run(close));
        EXPECT_TRUE(view.IsDestroyed());
        tree.DeleteDestroyed();
    }
    EXPECT_EQ(log->all, "");
}

TEST_F(TemplatesTest, OfferedMembersCanBeSetFromCodeAndJson) {
    Node& view =
        *templates.Copy("Gifts", screen, Json::Table({{"title", "Ships"}, {"no", "Never"}}));
    EXPECT_EQ(view.FindNode("Panel/Title")->Find<Label>()->text, "Ships");
    EXPECT_EQ(view.FindNode("Panel/Close/Caption")->Find<Label>()->text, "Never");
    Node& row = *view.Find<GiftsView>()->row.Copy(*view.Find<GiftsView>()->rows);
    // A copy is named after the last part of its template's path.
    EXPECT_EQ(row.Path(), "Screen/Gifts/Panel/Body/List/Rows/Button");
    templates.Set(row, Json::Table({{"text", "Take"}, {"colour", "red"}}));
    EXPECT_EQ(row.FindNode("Caption")->Find<Label>()->text, "Take");
    // A name that isn't offered is only logged, and the other values are still set.
    EXPECT_EQ(log->all, row.Path() + ": the template doesn't offer \"colour\"\n");
}

TEST_F(TemplatesTest, OriginalsCanBeChangedBeforeTheyAreCopied) {
    // The original is kept, so a change to it shows in the copies made afterwards.
    templates.FindOriginal("ui/Button")->FindNode("Caption")->SetActive(false);
    EXPECT_FALSE(templates.Copy("ui/Button", screen)->FindNode("Caption")->Active());
}

TEST_F(TemplatesTest, MissingTemplateReturnsNullAndIsLoggedOnce) {
    EXPECT_EQ(templates.Copy("nowhere", screen), nullptr);
    // Asked a second time, it must return null again but add no second line to the log.
    EXPECT_EQ(templates.Copy("nowhere", screen), nullptr);
    EXPECT_EQ(log->all, "There is no \"nowhere\": no such file\n");
    EXPECT_THROW(templates.GetOriginal("nowhere"), TemplateError);
}

TEST_F(TemplatesTest, ErrorsNameTheLineNodeAndMember) {
    const struct {
        const char *text, *faults;  // each line is the start of an error
    } cases[] = {
        {"{\n Label: { colour: red } }", "T, line 2, column 19: "},
        {"{ Label: {}, Label: {} }", "T, line 1, column 14: "},
        {"{ GiftsView: { rows: \"Row\", rwos: 1 },\n Lable: {},\n children: { A: { Push: { click: "
         "\"Lst.Refresh\" } } } }",
         "T, line 2: there is no component \"Lable\"\n"
         "T, line 1, GiftsView.rows: there is no node \"Row\"\n"
         "T, line 1, GiftsView.rwos: unknown name\n"
         "T, line 3, children.A.Push.click: there is no node \"Lst\""},
        {"{ children: { A: { children: {\n B: { like: \"ui/Buton\", text: \"Go\" },\n C: { like: "
         "\"ui/Button\", "
         "children: { Caption: {} }, change: { Captoin: {} } } } } } }",
         "T, line 2, A/B: there is no template \"ui/Buton\"\n"
         "T, line 3, A/C: \"Caption\" already exists; use \"change\" to give it other values\n"
         "T, line 3, A/C: there is no node \"Captoin\" to change"},
        {"{ children: { A: { like: \"ui/Button\" }, B: { like: \"ui/Button\" } },\n"
         " GiftsView: { hint: \"Caption\", rows: \"A/Caption\" } }",
         "T, line 2, GiftsView.hint: \"Caption\" could be A/Caption or B/Caption"},
        {"{ Label: { colour: \"plumb\" } }",
         "T, line 1, Label.colour: colour expected: a palette name, \"plum 60\" or "
         "\"#7D4A64\""},
        {"{ Label: {}, offers: { text: \"Label.txet\" }, inside: \"Body\" }",
         "T, line 1: there is no node \"Body\"\n"
         "T, line 1: \"Label.txet\" isn't a member of a component"},
        {"{ children: { A: { like: \"ui/Button\", colr: 3, position: 5 } } }",
         "T, line 1, A: \"colr\" is unknown (known: active, place, layer, position, turn, scale, "
         "children, change, like, world, click, text; components begin with a capital)\n"
         "T, line 1, A: two or three numbers expected"},
        {"{ place: { left: 1, right: 2, width: 3, hight: 4 } }",
         "T, line 1, place.hight: unknown name\n"
         "T, line 1, place: both sides and a size can't be combined"},
    };
    for (const auto& [text, faults] : cases) {
        const std::string told = FaultsOf(text);
        const auto found = Split(told, '\n'), expected = Split(faults, '\n');
        // Both lists must have the same length, so an additional or a missing fault fails as well.
        EXPECT_TRUE(std::ranges::equal(
            found, expected, [](auto one, auto beginning) { return one.starts_with(beginning); }))
            << text << "\n"
            << told;
    }
}

TEST_F(TemplatesTest, CircularTemplatesAreReported) {
    files["A"] = R"({ children: { X: { like: "B" } } })";
    files["B"] = R"({ like: "T" })";
    // FaultsOf stores its text as "T", which closes the circle. It's noticed in B, the last one
    // read, so the error names that file.
    EXPECT_EQ(FaultsOf(R"({ like: "A" })"),
              "B, line 1: templates are built on each other in a circle: T → A → B → T");

    files["Nest"] = R"({ Nest: {} })";
    // Reading this template is fine; the circle appears only when its component is created. The
    // error is therefore recorded as the failure of a component, and Copy itself doesn't throw.
    templates.Copy("Nest", screen);
    ASSERT_EQ(failures.all.size(), 1u);
    EXPECT_TRUE(failures.all[0].ends_with(
        "Templates copy each other endlessly when they are created: Nest → Nest"))
        << failures.all[0];
}

TEST_F(TemplatesTest, PlacesAreWrittenFromTheSidesOrTheMiddle) {
    // Areas are given as the lower left corner and the size, with y upwards. The canvas reaches
    // from -500 to 500 and from -1000 to 1000. "top: 10, height: 100" thus has its upper edge at
    // 990 and begins at 890; "width: 100, x: 30" has its middle at 30 and begins at -20. The last
    // case shows that a pivot doesn't move the area: without a side the height stays centred, from
    // -50 to 50.
    const struct {
        const char* place;
        Rect area;  // of a canvas whose middle is at 0, 0
    } cases[] = {
        {"{}", {-500, -1000, 1000, 2000}},
        {"{ left: 10, right: 20 }", {-490, -1000, 970, 2000}},
        {"{ top: 10, height: 100 }", {-500, 890, 1000, 100}},
        {"{ right: 10, bottom: 20, width: 50, height: 100 }", {440, -980, 50, 100}},
        {"{ width: 100, x: 30, y: 5 }", {-20, -995, 100, 2000}},
        {"{ right: 10, width: 50, height: 100, pivot: [0, 1] }", {440, -50, 50, 100}},
    };
    for (const auto& [place, area] : cases) {
        files["P"] = std::string("{ place: ") + place + " }";
        // "P" gets a new text in each round, so the original of the round before must not be
        // reused.
        Templates fresh(readFile);
        EXPECT_EQ(fresh.Copy("P", screen)->GetRectangle().WorldArea(), area) << place;
    }
}

TEST_F(TemplatesTest, NodesInTheWorldHaveNoRectangle) {
    files["Boat"] = R"({ world: true, position: [1, 2, 3], turn: [0, 90, 0], layer: 3, children: {
        Sail: { scale: 2 }, Flag: { layer: 4, turn: 90, children: { Sign: { place: { width: 5 } } } } } })";
    Node& boat = *templates.Copy("Boat", screen);
    EXPECT_FALSE(boat.FindRectangle() || boat.FindNode("Sail")->FindRectangle());
    // A place gives the sign a rectangle of its own, although it stands in the world.
    EXPECT_EQ(boat.FindNode("Flag/Sign")->GetRectangle().GetPlacement().difference.x, 5);
    // A layer passes on to the children until one sets its own: the sail has the boat's 3, and the
    // sign has the flag's 4.
    EXPECT_EQ(boat.FindNode("Sail")->layer, 3);
    EXPECT_EQ(boat.FindNode("Flag/Sign")->layer, 4);
    // A single number turns around z; three numbers are the angles around x, y and z.
    EXPECT_EQ(boat.FindNode("Flag")->rotation, Quaternion::FromAngles({0, 0, 90}));
}

TEST_F(TemplatesTest, ScenesAreLoadedStepByStep) {
    files["Harbour"] = "{ world: true, children: { Boat: {} } }";
    SceneLoading harbour("Harbour"), nowhere("Nowhere");
    // A scene whose file is missing ends at its first step and never has a node.
    EXPECT_FALSE(nowhere.Step());
    EXPECT_FALSE(nowhere.Scene());
    float progress = harbour.Progress();
    while (harbour.Step()) {
        EXPECT_FALSE(harbour.Scene());
        // The progress must rise with every step that leaves more to do. The exchange hands over
        // the former value and keeps the present one for the next round.
        EXPECT_GT(harbour.Progress(), std::exchange(progress, harbour.Progress()));
    }
    EXPECT_EQ(harbour.Progress(), 1);
    // The scene can be had only after the last step, and then the tree knows it by the name of its
    // template.
    EXPECT_EQ(harbour.Scene(), tree.FindScene("Harbour"));
    EXPECT_EQ(harbour.Scene()->FindNode("Boat")->Path(), "Boat");
}
