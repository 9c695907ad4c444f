#include "foundation/records/json_serializer.h"
#include "story/customization/choosing/ChoosingTest.h"
#include "story/customization/scenes/StoryChoiceController.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

namespace {
struct OneEpisode final : IEpisodeModel {
    const Episode* CurrentEpisode() const override { return current; }
    const Episode* StoredEpisode() const override { return nullptr; }
    const Episode* GetEpisodeFromId(std::string_view) const override { return current; }
    const std::string& GetCurrentEpisodeId() const override { return current->id; }
    void SetCurrentEpisode(const Episode* episode) override {
        current = episode;
        CurrentEpisodeChanged.Raise();
    }
    void SetCurrentEpisodeId(std::string_view) override {}
    void CompleteEpisode(const std::string&) override {}
    void UncompleteEpisode(const std::string&) override {}
    bool IsEpisodeComplete(std::string_view) const override { return false; }
    int GetCompletedIndex(std::string_view) const override { return -1; }
    int GetNumCompletedEpisodes() const override { return 0; }
    const Episode* current = nullptr;
};
}  // namespace

TEST_F(ChoosingTest, AnswersBelongToTheirEpisode) {
    const auto first = JsonSerializer::Decode<Episode>(
        R"({ "id": "A", "storyChoices": { "choices": [ { "id": "page", "name": "The first page",
             "variations": [ { "id": "promise", "name": "A promise" }, { "id": "joke" } ] } ] } })");
    ASSERT_TRUE(first) << first.error();
    const Episode second;
    OneEpisode model;
    const StoryChoiceController controller(model, customizables);
    model.SetCurrentEpisode(&*first);
    const SharedCustomizable page = customizables.TryGetCustomizableFromId("page");
    ASSERT_TRUE(page);
    EXPECT_EQ(page->Group() + page->GetIconId("joke"), "Choicespagejoke");
    EXPECT_EQ(page->GetVariation("joke"), page->Variations()[1]);
    auto& view = Open(page, {});
    view.Tap("promise");
    view.AcceptClicked.Raise();
    UntilClosed();
    model.SetCurrentEpisode(&second);
    EXPECT_FALSE(customizables.TryGetCustomizableFromId("page"));
    EXPECT_EQ(Now("page"), "promise") << "stored for ever";
}
