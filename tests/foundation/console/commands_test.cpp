/*
 * Checks a console that turns a typed line into typed arguments, and a registry that calls
 * operations by name. The fixture registers commands whose handlers write what they received into
 * one string, so a table of input lines can be compared with either that string or the failure
 * text. The last test fills a registry with duplicate, parameterised and object-bound entries and
 * compares the exact message of each refused call.
 */
#include "foundation/console/commands.h"

#include "foundation/console/named_operations.h"

#include <gtest/gtest.h>

namespace {
NAMED_ENUM(Side, Left, Right)

struct CommandsTest : testing::Test {
    CommandsTest() {
        // The function given with "amount" supplies suggestions, which Describe() prints as
        // "amount(10, 20)". They don't limit the input: 5 and 7 are accepted as well.
        commands.Add(
            "Items.Give", "Gives items",
            {{"item"}, {"amount", [] { return std::vector<std::string>{"10", "20"}; }}},
            [this](std::string item, int amount) { heard = item + "*" + std::to_string(amount); });
        // Arguments of type std::optional may be left out. The handler then shows -1 for the seed,
        // "on" for gravity and nothing for the side.
        commands.Add("Board.Load", "Loads a board", {{"file"}, {"seed"}, {"gravity"}, {"side"}},
                     [this](std::string file, std::optional<int> seed, std::optional<bool> gravity,
                            std::optional<Side> side) {
                         heard = file + " " + std::to_string(seed.value_or(-1)) +
                                 (gravity.value_or(true) ? " on" : " off") +
                                 (side == Side::Right ? " right" : "");
                     });
        // RestOfLine takes the remaining text unsplit, with its quotes and double blanks, so JSON
        // needs no escaping.
        commands.Add("Settings.Restore", "Restores", {{"text"}},
                     [this](RestOfLine text) { heard = text.text; });
        commands.Add("View.Zoom", "Zooms", {{"factor"}},
                     [this](float factor) { heard = std::to_string(int(factor * 100)) + " %"; });
        // A failure that the handler reports itself appears without the command's name in front,
        // unlike an argument error.
        commands.Add("Fails", "Always", [this] { commands.Fail("It can't"); });
    }

    // The arguments that the command got, or why it failed.
    std::string Run(std::string_view line) {
        // Without this, a line that neither reached a handler nor reported a failure would show
        // the result of the previous one.
        heard.clear();
        const Routine ended = commands.Run(line);
        return commands.Failure().empty() ? heard : "! " + commands.Failure();
    }

    Commands commands;
    std::string heard;
};
}  // namespace

TEST_F(CommandsTest, ReadTheirArgumentsOrSayWhatIsWrong) {
    // A named argument is taken out of the order: "amount=7 Coin" leaves Coin for the item.
    // "a=b.json" stays whole, because Board.Load has no argument called a.
    const char* cases[][2] = {
        {"Items.Give Coin 5", "Coin*5"},
        {R"(  Items.Give "two words" 5)", "two words*5"},
        {"Items.Give amount=7 Coin", "Coin*7"},
        {"Items.Give Coin", "! Items.Give: \"amount\" is missing"},
        {"Items.Give Coin many",
         "! Items.Give: \"amount\" can't be \"many\": whole number expected"},
        {"Items.Give Coin 5 6", "! Items.Give: \"6\" is an unexpected argument"},
        {"Items.Give \"Coin 5", "! Items.Give: a quote isn't closed"},
        {"Items.Gove Coin 5", "! There is no command \"Items.Gove\"; similar: Items.Give"},
        {"Load", "! There is no command \"Load\"; similar: Board.Load"},
        {"Board.Load a.json", "a.json -1 on"},
        {"Board.Load a.json gravity=false side=Right", "a.json -1 off right"},
        {"Board.Load a=b.json 3", "a=b.json 3 on"},
        {R"(Settings.Restore {"a": "b  c"} x)", R"({"a": "b  c"} x)"},
        {"View.Zoom 1.25", "125 %"},
        {"View.Zoom 1.2.5", "! View.Zoom: \"factor\" can't be \"1.2.5\": number expected"},
        {"Fails", "! It can't"},
    };
    for (const auto& [line, result] : cases) EXPECT_EQ(Run(line), result) << line;
}

TEST_F(CommandsTest, AreListedWithArgumentsAndSuggestions) {
    // The list is sorted by name, not by registration. The names of the enum Side appear as
    // suggestions although none were given for it.
    EXPECT_EQ(commands.Describe(),
              "Board.Load file [seed] [gravity] [side](Left, Right)  // Loads a board\n"
              "Fails  // Always\n"
              "Items.Give item amount(10, 20)  // Gives items\n"
              "Settings.Restore text  // Restores\n"
              "View.Zoom factor  // Zooms\n");
}

TEST_F(CommandsTest, CantHaveTheSameNameTwice) {
    EXPECT_THROW(commands.Add("Fails", "", [] {}), std::logic_error);
}

TEST(NamedOperations, RunOnlyIfTheNameIsUnambiguous) {
    NamedOperations operations;
    operations.Add("A", "Shop", "Count", [] { return "5"; });
    operations.Add("A", "Shop", "Twice", [] { return std::nullopt; });
    // The same name once more, this time as a refusal: Twice is now ambiguous even though one of
    // its entries could run.
    operations.Add("A", "Shop", "Twice", NamedOperations::Refusal::TakesParameters);
    operations.Add("A", "Shop", "Buy", NamedOperations::Refusal::TakesParameters);
    operations.Add("A", "Shop", "Close", NamedOperations::Refusal::NeedsObject);
    operations.Add("A", "Bag", "Open", [] { return std::nullopt; });
    operations.Add("B", "Bag", "Open", [] { return std::nullopt; });

    // "null" leaves the namespace open. Shop exists only in A and is found, whereas Bag exists in
    // A and B and has to be named with its namespace.
    EXPECT_EQ(operations.ExecuteMethod("null", "Shop", "Count"), "5");
    EXPECT_EQ(operations.ExecuteMethod("B", "Bag", "Open"), std::nullopt);
    const char* refused[][4] = {
        {"null", "Box", "Open", "Found no matching types"},
        {"null", "Bag", "Open", "Found more than one matching type"},
        {"A", "Shop", "Open", "Found no matching method"},
        {"A", "Shop", "Twice", "Found ore than one matching method"},
        {"A", "Shop", "Buy", "Method takes parameters, this is not supported"},
        {"A", "Shop", "Close", "Found no parameterless constructor for method's declaring type"},
    };
    for (const auto& [nameSpace, type, method, message] : refused) {
        // EXPECT_THROW can't compare the message, hence the try block. ADD_FAILURE is reached only
        // if the call didn't throw.
        try {
            operations.ExecuteMethod(nameSpace, type, method);
            ADD_FAILURE() << message;
        } catch (const std::exception& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}
