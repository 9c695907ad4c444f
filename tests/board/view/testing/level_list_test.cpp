#include "RegisterPanels.h"
#include "board/view/testing/LevelTestingViews.h"
#include "engine/canvas/input_field.h"
#include "engine/canvas/text.h"
#include "engine/node/node_tree.h"

#include <gtest/gtest.h>

namespace {
struct TestLevels final : ILevelAssetDatabase {
    struct Proxy final : ILevelAssetProxy {
        explicit Proxy(int index) : index(index) {}
        int Index() const override { return index; }
        const std::string& TrackId() const override { return track; }
        int Revision() const override { return 0; }
        std::shared_ptr<const ILevelAsset> LoadAsset() override {
            return std::make_shared<LevelAsset>("L" + std::to_string(index + 1));
        }
        void UnloadAsset() override {}
        int index;
        std::string track;
    };

    explicit TestLevels(int count) : count(count) {}
    const std::string& Id() const override { return id; }
    int NumAvailable() const override { return count; }
    int GetRevision() const override { return 0; }
    std::string GetAssetBundleName() const override { return ""; }
    bool IsLoaded() const override { return true; }
    std::unique_ptr<ILevelAssetProxy> Get(int index, std::string) const override {
        return std::make_unique<Proxy>(index);
    }
    int count;
    std::string id = "main";
};

constexpr const char* listTemplate = R"({
    LevelSelectView: { levels: "Levels", previous: "Previous", next: "Next", clear: "Clear", range: "Range",
                       search: "Search", levelButton: "Button" },
    children: { Levels: {}, Previous: {}, Next: {}, Clear: {}, Range: { Text: {} },
                Search: { InputField: { text: "Words" }, children: { Words: { Text: {} } } } } })";

struct LevelList : testing::Test {
    LevelList() { RegisterPanels(); }

    LevelSelectView& Open(const TestLevels& levels) {
        auto& view = CreateView<LevelSelectView>("List");
        view.Initialize(levels);
        return view;
    }

    // The levels on this page, with an arrow in each direction that has more.
    static std::string Page(LevelSelectView& view) {
        const auto levels = view.Root().FindNodes("Levels").at(0)->FindAllBelow<Text>();
        std::string page = view.Root().FindNodes("Previous").at(0)->Active() ? "< " : "";
        if (!levels.empty()) page += levels.front()->Get() + " to " + levels.back()->Get();
        return page + (view.Root().FindNodes("Next").at(0)->Active() ? " >" : "");
    }

    Templates templates{[](const std::string& path) -> std::expected<std::string, std::string> {
        return path == "List" ? listTemplate
                              : R"({ Text: {}, LevelButton: {}, offers: { text: "Text.text" } })";
    }};
    NodeTree tree;
};
}  // namespace

TEST_F(LevelList, ReopensAtTheLastPlayedLevel) {
    for (const auto& [count, lastPage] :
         {std::pair(25, "< 21: L21 to 25: L25"), std::pair(30, "< 21: L21 to 30: L30")}) {
        const TestLevels levels(count);
        LevelSelectView::lastLevelIndex = -1;
        LevelSelectView& view = Open(levels);
        EXPECT_EQ(Page(view), "1: L1 to 10: L10 >");
        for (int page = 0; page < 4; ++page) view.Root().Call("InvokeNext");
        EXPECT_EQ(Page(view), lastPage);
        view.Choose(11);
        EXPECT_EQ(Page(Open(levels)), "< 11: L11 to 20: L20 >");
    }
}

TEST_F(LevelList, SearchCountsFromZero) {
    const TestLevels levels(30);
    LevelSelectView::lastLevelIndex = -1;
    LevelSelectView& view = Open(levels);
    auto& search = *view.Root().FindBelow<InputField>();
    const std::pair<const char*, const char*> cases[] = {{"12", "12: L13 to 12: L13 >"},
                                                         {"0", "0: L1 to 0: L1 >"},
                                                         {"30", " >"},
                                                         {"-1", " >"},
                                                         {"1x", " >"}};
    for (const auto& [typed, shown] : cases) {
        search.Set(typed);
        search.Changed.Raise(typed);
        EXPECT_EQ(Page(view), shown) << typed;
    }
    view.Root().Call("InvokeClear");
    EXPECT_EQ(Page(view), "1: L1 to 10: L10 >");
}
