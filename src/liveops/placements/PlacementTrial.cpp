#include "PlacementTrial.h"

#include "Placements.h"
#include "engine/node/templates.h"
#include "foundation/console/commands.h"
#include "foundation/console/record_file.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/stack/ScenarioView.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- samples
void SamplePopUp::Line::Members(MemberList& m) {
    PlacementRunnableData::Members(m);
    m("Views", views, AtLeast(0));
    m("Breaks", breaksFlow);
}

static Routine ShowSamples(IPlacementViewPresenter* presenter, std::string title, int count) {
    for (int i = 0; i < count; ++i) {
        const Ref<ScenarioView> view = CreateView<ScenarioView>("Placements/SampleView");
        Templates::Current().Set(view->Root(), Json::Table({{"title", title}}));
        co_yield ShowDuring(*presenter, view, FiberHelper::Wait(0.3f));
        co_yield presenter->WaitForAnimatingViews();
    }
}

Routine SamplePopUp::Run(IPlacementViewPresenter& viewPresenter,
                         EnumeratorResult<bool> wasFlowBroken) {
    wasFlowBroken.value = line_.breaksFlow;
    return ShowSamples(&viewPresenter, line_.id, line_.views);
}

// ---------------------------------------------------------------- the file
namespace {
struct TrialPlacement : PlacementConfigData {
    std::vector<SamplePopUp::Line> unskippable, skippable;

    void Members(MemberList& m) {
        m("ViewLimit", viewLimit);
        m("Unskippable", unskippable);
        m("Skippable", skippable);
        m("CategoryViewLimit", categoryViewLimits);
    }
    void OnMembersRead() {
        unskippableRunnables.assign(unskippable.begin(), unskippable.end());
        skippableRunnables.assign(skippable.begin(), skippable.end());
    }
};

struct TrialPlacements {
    std::optional<TrialPlacement> main, mainFlowAppFocus;

    void Members(MemberList& m) {
        m("Main", main);
        m("MainFlowAppFocus", mainFlowAppFocus);
    }
};
}  // namespace

std::expected<PlacementTrial::Document, std::string> PlacementTrial::Read(
    const std::string& file, const std::string& placement) {
    const auto read = ReadRecordFile<TrialPlacements>(file);
    if (!read) return std::unexpected(read.error());
    Document document{{read->main, read->mainFlowAppFocus}, {}};
    const auto& tried = placement == Placements::MainFlow.ID ? read->main : read->mainFlowAppFocus;
    if (tried)
        for (const auto* const lines : {&tried->unskippable, &tried->skippable})
            document.lines.insert(document.lines.end(), lines->begin(), lines->end());
    return document;
}

// ---------------------------------------------------------------- the run
PlacementTrial::PlacementTrial(Document document, IViewPresentation& viewPresentation,
                               IAnalytics& analytics)
    : config_(std::make_shared<PlacementsConfig>(std::move(document.config))),
      registry_(*this, analytics),
      runner_(registry_, viewCounters_, *this, analytics, events_, questionTurn_),
      logic_([&viewPresentation](IPlacementViewCounter& viewCounter) {
          return std::make_shared<PlacementViewPresenter>(viewPresentation, viewCounter);
      }),
      closed_(
          events_.OnAfterPlacementClosed.Connect([this](const std::string& id) { Print(id); })) {
    runner_.Registry(logic_);
    for (SamplePopUp::Line& line : document.lines)
        if (!registry_.Find(line.id)) registry_.Register(samples_.emplace_back(std::move(line)));
}

Routine PlacementTrial::Run(std::shared_ptr<PlacementTrial> trial,
                            BreakablePlacementIdentifier placement) {
    co_yield trial->runner_.Run(placement, {});
}

void PlacementTrial::Print(const std::string& id) {
    const auto& sample = dynamic_cast<const SamplePopUp&>(*registry_.Find(id));
    const int views = viewCounters_.GetTotalViewShownCount();
    PrintLine(Format("{0} {1} {2}{3}", id, NameOfChoice(registry_.GetPlacementCategory(sample)),
                     views - std::exchange(viewsPrinted_, views), sample.Breaks() ? " broke" : ""));
}
