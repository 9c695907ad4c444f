/*
 * Turns drawn boards into the encoded text of a composition database. A BoardMaker reads the
 * drawings and the list of holders when it is made. Make then goes through the runs, and for each
 * board first checks that the shelf has room for the things and then builds the layouts. The place
 * of the current board is kept in a member, from which both the error messages and the board's
 * name are made. The first mistake throws, so there is no partial result.
 */
#include "hidden_items.h"

#include "foundation/collections/contains.h"
#include "foundation/files/hash.h"
#include "foundation/text/format.h"
#include "minigames/hiddenitems/FindHiddenItemsBoards.h"
#include "reading.h"

#include <deque>
#include <map>

namespace {
struct DrawnThing {
    int width = 1, height = 1;
    void Members(MemberList& m) {
        m("width", width);
        m("height", height);
    }
};

struct DrawnBoard {
    std::map<std::string, std::string> things;      // by their letters
    std::vector<std::vector<std::string>> layouts;  // rows from top to bottom
    void Members(MemberList& m) {
        m("things", things);
        m("layouts", layouts);
    }
};

struct DrawnBoards {
    std::string heap;
    std::map<std::string, DrawnThing> things;  // the name is also that of the picture
    std::vector<std::vector<DrawnBoard>> runs;
    void Members(MemberList& m) {
        m("heap", heap);
        m("things", things);
        m("runs", runs);
    }
};

struct ListedHolders {
    struct Run {
        int tierCount = 0;
        std::vector<std::string> Holders;
        void Members(MemberList& m) {
            m("tierCount", tierCount);
            m("Holders", Holders);
        }
    };
    std::vector<Run> tieredHolderData;
    void Members(MemberList& m) { m("tieredHolderData", tieredHolderData); }
};

// Lists the things for which a shelf has a place, at any depth in its template.
void ListSlots(JsonText::Entry entry, std::vector<std::string>& ids) {
    // The recursion ends at plain values. Repeated names are kept, because each stands for a place
    // of its own.
    if (entry.Is() != JsonText::Node::Table && entry.Is() != JsonText::Node::List) return;
    entry.Each([&](const std::string& name, JsonText::Entry value) {
        if (name == "targetItemID")
            ids.push_back(value.Text());
        else
            ListSlots(value, ids);
    });
}

class BoardMaker {
public:
    explicit BoardMaker(const std::string& source)
        : source_(source),
          folder_(source.substr(0, source.rfind('/') + 1)),
          drawn_(ReadRecord<DrawnBoards>(source)),
          holders_(ReadRecord<ListedHolders>(folder_ + "FindHiddenItemsHolderDatabase.json")) {}

    std::string Make() {
        FindHiddenItemsCompositionDatabase database;
        for (const auto& boards : drawn_.runs) {
            FindHiddenItemsCompositionAsset& run = database.compositions.emplace_back();
            run.obstacle = PictureNamed(drawn_.heap);
            for (const DrawnBoard& board : boards) {
                // Must be set before the two calls below, which use it for errors and for the
                // name. The board isn't in the list yet, hence the + 1: the second of three
                // becomes "board 2 of 3".
                where_ = Format("{0}: board {1} of {2}", source_, run.gameboards.size() + 1,
                                boards.size());
                CheckSlots(board, run.gameboards.size(), boards.size());
                run.gameboards.push_back(MakeBoard(board));
            }
        }
        return JsonSerializer::Encode(database);
    }

private:
    [[noreturn]] void Fail(const std::string& why) const {
        throw std::runtime_error(where_ + ": " + why);
    }

    const Picture* PictureNamed(const std::string& name) {
        pictures_.emplace_back().name = name;
        return &pictures_.back();
    }

    // The tier counts from 0: the second of three boards needs a run with tierCount 3 and uses its
    // Holders[1]. If several runs have the same tierCount, the first one counts.
    void CheckSlots(const DrawnBoard& board, std::size_t tier, std::size_t tiers) const {
        const auto run = std::ranges::find(holders_.tieredHolderData, int(tiers),
                                           &ListedHolders::Run::tierCount);
        if (run == holders_.tieredHolderData.end() || tier >= run->Holders.size())
            Fail("FindHiddenItemsHolderDatabase.json has no shelf for this board");
        const std::string holder = folder_ + run->Holders[tier] + ".json", text = ReadText(holder);
        std::vector<std::string> slots;
        ListSlots(ParseText(holder, text).Top(), slots);
        for (const auto& [letter, thing] : board.things) {
            const auto slot = std::ranges::find(slots, thing);
            if (slot == slots.end())
                Fail(Format("{0} has no place of its own for \"{1}\"", run->Holders[tier], thing));
            // A place is used up by one letter, so a thing that is listed under two letters needs
            // two places on the shelf.
            slots.erase(slot);
        }
    }

    FindHiddenItemsGameboardAsset MakeBoard(const DrawnBoard& board) {
        FindHiddenItemsGameboardAsset made;
        // Takes what follows the last colon and its space, such as "board 2 of 3", so a change to
        // the text of where_ also changes the name.
        made.name = where_.substr(where_.rfind(':') + 2);
        if (board.layouts.empty() || board.things.empty()) Fail("there is nothing to find");
        made.boardSize = int(board.layouts.front().size());
        for (const auto& rows : board.layouts) {
            FindHiddenItemsGameboardLayout layout = MakeLayout(board, rows, made.boardSize);
            if (Contains(made.layouts, layout.Hash, &FindHiddenItemsGameboardLayout::Hash))
                Fail("a layout is drawn twice");
            made.layouts.push_back(std::move(layout));
        }
        return made;
    }

    FindHiddenItemsGameboardLayout MakeLayout(const DrawnBoard& board,
                                              const std::vector<std::string>& rows, int size) {
        constexpr int largest = 10;  // GetPositionalID has one digit for each coordinate
        std::string drawing;
        for (const std::string& row : rows) drawing += row + "\n";
        const auto isAsLong = [=](const std::string& row) { return int(row.size()) == size; };
        // AddThing indexes the rows by this size without further checks, so uneven drawings have
        // to be stopped here.
        if (int(rows.size()) != size || size > largest || !std::ranges::all_of(rows, isAsLong))
            Fail(Format(
                "boards must be squares with sides of up to {0} cells, all of the same size:\n{1}",
                largest, drawing));
        FindHiddenItemsGameboardLayout layout;
        layout.BoardSize = size;
        layout.Slots.resize(std::size_t(layout.CellCount()));
        std::string known = drawing;
        for (const auto& [letter, thing] : board.things) {
            AddThing(layout, rows, letter.front(), thing);
            // The hash covers the meaning of the letters too: the same drawing with g=ribbon
            // instead of g=glove is another layout. The map is sorted, so the order in the source
            // doesn't matter.
            known += Format("{0}={1} ", letter, thing);
        }
        // AddThing only looks for the letter it is given, so strays must be found separately.
        CheckLetters(board, drawing);
        layout.Hash = ToHex(ComputeHash(HashKind::Md5, known)).substr(0, 12);
        return layout;
    }

    void CheckLetters(const DrawnBoard& board, const std::string& drawing) const {
        for (const char letter : drawing)
            if (letter != '.' && letter != '\n' && !board.things.contains({letter}))
                Fail(Format("no thing has the letter \"{0}\", which is in\n{1}",
                            std::string{letter}, drawing));
    }

    // The thing's letter must be in all of its cells, and nowhere else.
    void AddThing(FindHiddenItemsGameboardLayout& layout, const std::vector<std::string>& rows,
                  char letter, const std::string& name) {
        const auto known = drawn_.things.find(name);
        if (known == drawn_.things.end()) Fail("there is no thing \"" + name + "\"");
        // Takes the members by position, so DrawnThing must keep exactly these two, width first.
        const auto [width, height] = known->second;
        const int size = layout.BoardSize;
        int left = size, low = size, cells = 0, inside = 0;
        // Rows are written from the top, but y counts from the bottom: with a size of 3, y = 0
        // reads rows[2].
        const auto each = [&](auto call) {
            for (int x = 0; x < size; ++x)
                for (int y = 0; y < size; ++y)
                    if (rows[std::size_t(size - 1 - y)][std::size_t(x)] == letter) call(x, y);
        };
        each([&](int x, int y) {
            left = std::min(left, x);
            low = std::min(low, y);
            ++cells;
        });
        // Needs the final corner, hence the second pass. As left and low are the smallest
        // coordinates, only the far sides have to be compared.
        each([&](int x, int y) { inside += x < left + width && y < low + height; });
        // As many cells as the rectangle has, all inside it, fill it exactly. Four cells in a row
        // are the right number for a 2 × 2 thing, but only two of them are inside.
        if (cells != width * height || inside != cells)
            Fail(
                Format("\"{0}\" needs {1} × {2} cells, but is cut off or covered by something else",
                       name, width, height));
        layout.AddHiddenItem({name, width, height, PictureNamed(name)}, left, low);
    }

    // Members are initialised in the order of their declaration, and the holders are read with the
    // help of folder_, so it must stay before them.
    const std::string source_, folder_;
    const DrawnBoards drawn_;
    const ListedHolders holders_;
    // A deque, because growing at the end doesn't move its elements, so the pointers from
    // PictureNamed stay valid until Make has encoded the database. A vector could move them.
    std::deque<Picture> pictures_;
    std::string where_;
};
}  // namespace

std::string MakeHiddenItemsBoards(const std::string& source) { return BoardMaker(source).Make(); }
