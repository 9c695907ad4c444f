// Tries out a placement that is described in a file, with a sample in place of each pop-up. In
// addition to the configuration's members, each entry can have the number of "Views" that the
// sample shows, and whether it "Breaks" the flow.
#pragma once
#include "PlacementRunnableRegistry.h"
#include "PlacementRunner.h"
#include "PlacementRunnerLogic.h"
#include "QuestionTurn.h"

#include <deque>
#include <expected>

class SamplePopUp : public IRunnableCanBreak {
public:
    struct Line : PlacementConfigData::PlacementRunnableData {
        int views = 1;
        bool breaksFlow = false;
        void Members(MemberList& m);
    };

    explicit SamplePopUp(Line line) : line_(std::move(line)) {}
    std::string ID() const override { return line_.id; }
    bool Breaks() const { return line_.breaksFlow; }
    Routine Run(IPlacementViewPresenter& viewPresenter,
                EnumeratorResult<bool> wasFlowBroken) override;

private:
    const Line line_;
};

class PlacementTrial : IConfigGetter<PlacementsConfig> {
public:
    struct Document {
        PlacementsConfig config;
        std::vector<SamplePopUp::Line> lines;  // the pop-ups of the placement to try
    };
    // The error is a sentence that says what is wrong with the file.
    static std::expected<Document, std::string> Read(const std::string& file,
                                                     const std::string& placement);

    PlacementTrial(Document document, IViewPresentation& viewPresentation, IAnalytics& analytics);

    // Prints a line for each pop-up that has run.
    static Routine Run(std::shared_ptr<PlacementTrial> trial,
                       BreakablePlacementIdentifier placement);

private:
    std::shared_ptr<const PlacementsConfig> Get() const override { return config_; }
    void Print(const std::string& id);

    const std::shared_ptr<const PlacementsConfig> config_;
    PlacementRunnableRegistry registry_;
    PlacementViewCounterRepository viewCounters_;
    IPlacementEvents events_;
    QuestionTurn questionTurn_;
    PlacementRunner runner_;
    PlacementRunnerLogic logic_;
    std::deque<SamplePopUp> samples_;
    int viewsPrinted_ = 0;
    Connection closed_;
};
