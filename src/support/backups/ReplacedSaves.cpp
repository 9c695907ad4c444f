#include "ReplacedSaves.h"

#include "foundation/time/date_helper.h"

void ReplacedSaves::Add(std::string document) {
    Waiting waiting = storage_.Load();
    waiting.saves.push_back({std::move(document), DateHelper::UnixNow()});
    storage_.Save(waiting);
}

std::optional<ReplacedSave> ReplacedSaves::GetOldest() const {
    if (!storage_.Exists()) return {};
    Waiting waiting = storage_.Load();
    if (waiting.saves.empty()) return {};
    return std::move(waiting.saves.front());
}

void ReplacedSaves::Remove(std::int64_t replacedAt) {
    Waiting waiting = storage_.Load();
    std::erase_if(waiting.saves, [&](const auto& save) { return save.replacedAt == replacedAt; });
    if (waiting.saves.empty())
        storage_.Delete();
    else
        storage_.Save(waiting);
}
