#include "tools/rooms/RoomOrder.h"

#include <cstdlib>
#include <fstream>
#include <gtest/gtest.h>

namespace fs = std::filesystem;

namespace {
class RoomOrder : public testing::Test {
protected:
    RoomOrder() {
        std::string name = fs::temp_directory_path() / "rooms-XXXXXX";
        src_ = mkdtemp(name.data());
        fs::create_directories(src_ / "middle");
        Write("low/Tower.h", "class Tower {\n};\n");
        Write("low/Bell.h", "struct Bell {\n    void Ring();\n};\n");
        Write("low/Bell.cpp", "#include \"Bell.h\"\n");
        Write("low/Brick.h", "class Tower;\nenum class Colour { Red };\nstruct Brick {};\n");
        Write("low/ITower.h", "class ITower {\n};\n");
        Write("low/fwd.h", "class Tower;\n");
    }
    ~RoomOrder() override { fs::remove_all(src_); }

    // The errors for a source in "high" that includes this header.
    std::string Including(const std::string& header, const Rooms& links) {
        Write("high/User.cpp", "// uses it\n#include \"" + header + "\"\n");
        std::string all;
        for (const std::string& fault : FindRoomErrors(src_, links)) all += fault + '\n';
        return all;
    }

private:
    void Write(const std::string& file, const std::string& text) {
        fs::create_directories((src_ / file).parent_path());
        std::ofstream(src_ / file) << text;
    }

    fs::path src_;
};
}  // namespace

TEST_F(RoomOrder, UsingAnotherRoomsClassNeedsALink) {
    const Rooms apart{{"low", {}}, {"high", {}}};
    for (const std::string header : {"low/Tower.h", "low/Bell.h"})
        EXPECT_EQ(Including(header, apart),
                  "src/high/User.cpp:2: error: " + header +
                      " has a class of a room that high doesn't depend on: add low to the LINKS in "
                      "src/high/room.cmake (docs/map.md)\n");
    for (const std::string header : {"low/Brick.h", "low/ITower.h", "low/fwd.h"})
        EXPECT_EQ(Including(header, apart), "") << header;

    const Rooms throughAnother{{"low", {}}, {"middle", {"low"}}, {"high", {"middle"}}};
    EXPECT_EQ(Including("low/Tower.h", throughAnother), "");
}

TEST_F(RoomOrder, CircularLinksAreReported) {
    EXPECT_NE(Including("low/Tower.h", {{"low", {"high"}}, {"high", {}}})
                  .find("low depends on high, so move what both need to a room below them"),
              std::string::npos);
    const Rooms ring{{"low", {"middle"}}, {"middle", {"high"}}, {"high", {"low"}}};
    EXPECT_NE(
        Including("low/Tower.h", ring).find("src/middle/room.cmake: error: high in its LINKS"),
        std::string::npos);
}
