#include "LoadingTexts.h"

#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/random/random.h"
#include "foundation/records/marks.h"
#include "ui/languages/L.h"

void LoadingProgressTextDatabase::Members(MemberList& m) {
    m("downloadingUpdatesText", downloadingUpdatesText_, Mark::SourceText);
    m("normalProgressBarText", normalProgressBarText_);
    m("loadingProgressTextPool", loadingProgressTextPool_, Mark::SourceText);
}

void LoadingProgressTextDatabase::OnMembersRead() {
    if (loadingProgressTextPool_.empty())
        throw TemplateError(std::string(path) +
                            ": loadingProgressTextPool needs at least one text");
}

std::string LoadingProgressTextDatabase::DownloadingUpdatesText() const {
    return L::Get(downloadingUpdatesText_);
}

std::string LoadingProgressTextDatabase::GetGenericLoadingText() const {
    return L::Get(
        loadingProgressTextPool_[VellumRandom().Range(0, int(loadingProgressTextPool_.size()))]);
}

void GenericLoadingTextWidget::Members(MemberList& m) {
    m("updateFrequencyMin", updateFrequencyMin_);
    m("updateFrequencyMax", updateFrequencyMax_);
}

Routine GenericLoadingTextWidget::ChangeText() {
    const auto* const texts = Templates::Current().FindData<LoadingProgressTextDatabase>(
        LoadingProgressTextDatabase::path);
    Text* const shown = Owner().Find<Text>();
    while (texts && shown) {
        shown->Set(texts->GetGenericLoadingText());
        const float seconds = VellumRandom().RangeFloat(updateFrequencyMin_, updateFrequencyMax_);
        co_yield FiberHelper::Wait(seconds);
        if (seconds <= 0) co_yield NextStep;
    }
}
