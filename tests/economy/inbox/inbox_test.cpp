#include "economy/inbox/Inbox.h"

#include <gtest/gtest.h>

namespace {
struct Gift : IInboxItem {
    explicit Gift(std::string id) : id(std::move(id)) {}
    const std::string& ItemType() const override { return id; }
    InboxItemSender Sender() const override { return {}; }
    const std::string& Id() const override { return id; }
    void Consume() override {}
    const std::string id;
};
struct Friend : IInboxItemProvider {
    InboxItems GetInboxItems() const override { return items; }
    InboxItems items;
};
}  // namespace

TEST(Inbox, CombinesItemsOfAllProviders) {
    InboxSystem system;
    auto& [inbox, synchronizer] = system;
    int told = 0;
    const Connection kept = inbox.InboxUpdated.Connect([&] { ++told; });
    const auto after = [&] {
        synchronizer.Synchronize();
        std::string ids;
        for (const auto& item : inbox.GetAll()) ids += item->Id();
        return ids + std::to_string(std::exchange(told, 0));
    };
    EXPECT_EQ(after(), "0");
    Friend anna, ben;
    synchronizer.Register(anna);
    synchronizer.Register(ben);
    const auto shared = std::make_shared<Gift>("a");
    anna.items = {shared, std::make_shared<Gift>("b")};
    ben.items = {std::make_shared<Gift>("c"), shared};
    EXPECT_EQ(after(), "abc1");
    EXPECT_EQ(after(), "abc2") << "the inbox must be emptied before it's filled again";
    inbox.AddItems(anna.items);
    EXPECT_EQ(told, 0);
    anna.items = ben.items = {};
    EXPECT_EQ(after(), "1");
}
