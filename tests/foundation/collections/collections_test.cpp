#include "foundation/collections/better_list.h"
#include "foundation/collections/collection_extensions.h"
#include "foundation/collections/compare_utils.h"
#include "foundation/collections/manager_with_meta_data.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json.h"

#include <cmath>
#include <gtest/gtest.h>
#include <map>
#include <string>

namespace Lists = CollectionExtensions;

namespace {
BetterList<int> ListOf(std::initializer_list<int> items) {
    BetterList<int> list;
    list.AddRange(items);
    return list;
}
}  // namespace

TEST(BetterList, IsAListAndAStack) {
    BetterList<int> list = ListOf({1, 2, 1});
    list.Push(4);
    EXPECT_EQ(list.Peek(), 4);
    EXPECT_EQ(list.Pop(), 4);
    list.Remove(1);
    list.Remove(9);
    list.RemoveAt(2);
    EXPECT_EQ(list.ToArray(), (std::vector{2, 1}));
    list.InsertRange(std::vector{7, 8}, 1);
    EXPECT_EQ(list.ToArray(), (std::vector{7, 8, 2, 1}));
    EXPECT_TRUE(list.Contains(8));
    EXPECT_FALSE(list.Contains(8, [](int one, int sought) { return one > sought; }));
    EXPECT_DEATH(list[4], "outside the list");
    EXPECT_DEATH(BetterList<int>().Pop(), "outside the list");
}

TEST(BetterList, KeepsItsCapacityWhenCleared) {
    BetterList<int> list;
    EXPECT_EQ(list.ToArray().capacity(), 0u);
    const int* const first = (list.Add(1), &list[0]);
    for (int i = 1; i < 32; ++i) list.Add(i);
    list.Clear();
    list.Add(2);
    EXPECT_EQ(&list[0], first);
    EXPECT_EQ(list.ToArray().capacity(), 1u);
}

TEST(BetterList, MayChangeWhileItIsWalked) {
    BetterList<int> list = ListOf({1, 2, 3});
    std::vector<int> seen;
    for (const int item : list) {
        seen.push_back(item);
        if (item == 1) list.Remove(1);  // 2 moves into its place
        for (int more = 0; item == 3 && more < 40; ++more) list.Add(4);
    }
    EXPECT_EQ(seen.size(), 42u);
    EXPECT_EQ(seen[1], 3);
}

TEST(Collections, AreFilteredAndConverted) {
    const std::vector numbers{1, 2, 3, 4};
    const auto even = [](int number) { return number % 2 == 0; };
    const auto text = [](int number) { return std::to_string(number); };
    EXPECT_EQ(Lists::Filter(numbers, even), (std::vector{2, 4}));
    EXPECT_EQ(Lists::Map(numbers, text), (std::vector<std::string>{"1", "2", "3", "4"}));
    EXPECT_EQ(
        Lists::GetItemsNotIn(numbers, std::vector{"2", "3"},
                             [&](int number, const char* other) { return text(number) == other; }),
        (std::vector{1, 4}));
    EXPECT_EQ(Lists::First(numbers) + Lists::Last(numbers) + Lists::Count(numbers), 9);
    EXPECT_EQ(Lists::Average(numbers), 2.5f);
    EXPECT_TRUE(std::isnan(Lists::Average(std::vector<float>())));
    const std::vector<int> none;
    EXPECT_THROW(Lists::Last(none), std::out_of_range);
    EXPECT_EQ(Lists::Range(3, 2), (std::vector{3, 4}));

    std::map<std::string, int> amounts;
    Lists::IncreaseSafely(amounts, "coins", 2);
    Lists::IncreaseSafely(amounts, "coins", 3);
    EXPECT_EQ(Lists::GetValueOrDefault(amounts, "coins"), 5);
    EXPECT_EQ(Lists::GetValueOrDefault(amounts, "keys"), 0);
    EXPECT_EQ(amounts.size(), 1u);
}

TEST(Collections, HaveTheirElementsMoved) {
    std::vector<std::string> list{"a", "b", "c"};
    const auto joined = [&] { return list[0] + list[1] + list[2]; };
    Lists::Swap(list, 0, 2);
    EXPECT_EQ(joined(), "cba");
    Lists::SwapElements(list, "a", "b");
    RecordedLog log;
    Lists::SwapElements(list, "a", "x");
    EXPECT_EQ(log.Take(),
              "error Foundation: The provided elements does not exist in the this list!\n");
    EXPECT_EQ(joined(), "cab");
    Lists::MoveDown(list, "c");
    Lists::MoveDown(list, "b");
    EXPECT_EQ(joined(), "acb");
    Lists::MoveUp(list, "b");
    Lists::MoveUp(list, "a");
    EXPECT_EQ(joined(), "abc");
}

TEST(Collections, AreShuffled) {
    SeededRandom random(4);
    const std::vector sorted = Lists::Range(0, 20);
    for (int round = 0; round < 20; ++round) {
        std::vector list = sorted;
        Lists::ShuffleNoSameIndices(list, random);
        for (int i = 0; i < 20; ++i) EXPECT_NE(list[i], i);
        Lists::Shuffle(list, random);
        EXPECT_NE(list, sorted);
        std::ranges::sort(list);
        EXPECT_EQ(list, sorted);
    }
    std::vector two{1, 2};
    Lists::ShuffleNoSameIndices(two);
    EXPECT_EQ(two, (std::vector{2, 1}));
    EXPECT_EQ(Lists::GetRandom(std::vector{7}), 7);
    EXPECT_EQ(Lists::GetRandom(std::vector<int*>()), nullptr);
}

TEST(Collections, AddNewElementsAndRemoveOldOnes) {
    const auto matches = [](const std::string& existing, const std::string& added) {
        return existing[0] == added[0];
    };
    std::vector<std::string> current{"a1", "b1"};
    Lists::AddNewAndPruneOld(current, {"b2", "c2", "c3"}, matches);
    EXPECT_EQ(current, (std::vector<std::string>{"b1", "c2"}));
    Lists::AddNewAndPruneOld(current, {}, matches);
    EXPECT_TRUE(current.empty());
}

TEST(Collections, AreComparedDeeply) {
    const Json table = Json::Table({{"name", "Ada"}, {"levels", Json::List({1, 2.5, true})}});
    EXPECT_TRUE(AreObjectsEqual(
        table, Json::Table({{"levels", Json::List({1, 2.5, true})}, {"name", "ADA"}})));
    const Json others[] = {
        Json::Table({{"name", "Ada"}, {"levels", Json::List({1, 2.5})}}),
        Json::Table({{"name", "Ada"}, {"levels", Json::List({1, 2.5, false})}}),
        Json::Table({{"name", "Ada"}, {"level", Json::List({1, 2.5, true})}}),
        Json::Table({{"name", "Ada"}}),
    };
    for (const Json& other : others) EXPECT_FALSE(AreObjectsEqual(table, other));
    EXPECT_FALSE(AreObjectsEqual(Json(), Json()));
    EXPECT_FALSE(AreObjectsEqual(1, "1"));
}

TEST(ManagerWithMetaData, FindsAssetsByTheItemsNames) {
    struct Sound {
        virtual ~Sound() = default;
    };
    struct Loop : Sound {};
    using Manager = ManagerWithMetaData<int, Sound>;
    std::string loaded;
    const auto loop = std::make_shared<Loop>();
    Manager manager("Assets/Resources/Sounds", [&](std::string_view folder) {
        loaded = folder;
        const auto sound = std::make_shared<Sound>();
        return std::vector<Manager::Asset>{{"1", sound}, {"2", sound}, {"1", loop}};
    });
    EXPECT_EQ(loaded, "Sounds");
    EXPECT_EQ(manager.GetMetaData(1), loop.get());
    EXPECT_EQ(manager.GetMetaData<Loop>(2), nullptr);
    RecordedLog log;
    EXPECT_EQ(manager.GetMetaData(3), nullptr);
    EXPECT_EQ(log.Take(),
              "error Foundation: No meta data asset found for '3' in folder "
              "'Assets/Resources/Sounds'\n");
    EXPECT_EQ(manager.GetAllMetaDataOf().size(), 2u);
    EXPECT_EQ(manager.GetAllMetaDataOf<Loop>(), std::vector{loop.get()});
}
