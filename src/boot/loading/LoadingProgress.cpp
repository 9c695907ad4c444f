#include "LoadingProgress.h"

#include "cloud/content/ISystemContentLoader.h"
#include "ui/languages/L.h"

#include <algorithm>

void LoadingProgressTrackerRegistry::AddTracker(std::shared_ptr<ILoadingProgressTracker> tracker) {
    trackers_.push_back(std::move(tracker));
}

bool LoadingProgressTrackerRegistry::IsComplete() const {
    return !trackers_.empty() && std::ranges::all_of(trackers_, [](const auto& tracker) {
        return tracker->IsComplete();
    });
}

std::string LoadingProgressTrackerRegistry::GetProgressText() const {
    for (const auto& tracker : trackers_)
        if (!tracker->IsComplete())
            if (std::string text = tracker->ProgressText(); !text.empty()) return text;
    return L::Get("Loading...");
}

float LoadingProgressTrackerRegistry::CalculateProgress() const {
    if (IsComplete()) return 1;
    float done = 0, whole = 0;
    for (const auto& tracker : trackers_) {
        whole += tracker->Weighting();
        done += tracker->Weighting() * (tracker->IsComplete() ? 1 : tracker->Progress());
    }
    return whole > 0 ? std::clamp(done / whole, 0.0f, 1.0f) : 0;
}

bool SystemContentLoaderProgressTracker::IsComplete() const {
    return loader_.CompleteTasks() >= loader_.NumTasks();
}

float SystemContentLoaderProgressTracker::Progress() const {
    return IsComplete() ? 1 : float(loader_.CompleteTasks()) / float(loader_.NumTasks());
}
