#include "boot/constants/ConstantsProvider.h"

#include <gtest/gtest.h>

namespace {
struct BuildConstants {
    std::string gameId = "game";
    std::optional<std::string> senderId;
    void Members(MemberList& m) {
        m("GAME_ID", gameId);
        m("GCM_SENDER_ID", senderId);
    }
};

struct MoreConstants {
    std::string url = "http://localhost", gameId = "another";
    void Members(MemberList& m) {
        m("CLOUD_URL", url);
        m("GAME_ID", gameId);
    }
};

struct Numbers {
    int number = 1;
    void Members(MemberList& m) { m("NUMBER", number); }
};

std::string WhyNot(const IConstantsProvider& constants, std::string_view name) {
    try {
        constants.GetConstantValue(name);
    } catch (const std::exception& error) {
        return error.what();
    }
    return {};
}
}  // namespace

TEST(ConstantsProvider, DistinguishesUnknownNamesFromMissingValues) {
    ConstantsProvider constants;
    EXPECT_EQ(WhyNot(constants, "GAME_ID").substr(0, 34), "No constant providers registered. ");
    BuildConstants build;
    constants.AddConstantRepository(build);
    EXPECT_EQ(constants.GetConstantValue("GAME_ID"), "game");
    EXPECT_EQ(constants.GetConstantValue("GCM_SENDER_ID"), std::nullopt);
    EXPECT_EQ(WhyNot(constants, "game_id"), "Could not find a constant with name game_id");
    EXPECT_EQ(constants.FindConstantValue("game_id"), std::nullopt);
}

TEST(ConstantsProvider, RejectsDuplicateNamesAndNonTexts) {
    ConstantsProvider constants;
    BuildConstants build;
    MoreConstants more;
    Numbers numbers;
    constants.AddConstantRepository(build);
    EXPECT_THROW(constants.AddConstantRepository(more), std::invalid_argument);
    EXPECT_EQ(constants.GetConstantValue("CLOUD_URL"), "http://localhost")
        << "the first repository keeps its constants";
    EXPECT_EQ(constants.GetConstantValue("GAME_ID"), "game");
    EXPECT_THROW(constants.AddConstantRepository(numbers), std::invalid_argument);
}
