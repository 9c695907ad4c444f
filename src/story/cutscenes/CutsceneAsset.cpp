/*
 * Turns the text of a scene into a document when it's first asked for, and keeps the two together
 * from then on. Data caches what it has parsed in data_, so later calls hand out the same
 * document. SetFromJson and ForceReload drop that cache before they ask again, while Commit goes
 * the other way and encodes a document back into text.
 */
#include "CutsceneAsset.h"

#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/json_text.h"
#include "story/actions/CutsceneData.h"

namespace {
constexpr LogCategory assetLog{"cutscenes"};

// Logs records and conditions of unknown kinds. Content for newer versions may have them, and the
// game leaves out such records.
void LogUnknownKinds(const std::string& scene, const CutsceneData& data) {
    const auto tell = [&](const char* what, const Json& originalJson) {
        if (originalJson.Is() == Json::Kind::Null) return;
        const Json* const kind = originalJson.Find("_type_");
        Log::Warning(assetLog, "Cutscene {0} has {1} that this version doesn't support: \"{2}\"",
                     scene, what, kind ? kind->AsText() : "");
    };
    for (const ActionData* const action : data.Actions()) {
        tell("a record", action->originalJson);
        for (const auto& condition : action->Conditions)
            if (condition) tell("a condition", condition->originalJson);
    }
}
}  // namespace

CutsceneAsset::DataOrError CutsceneAsset::Data() {
    if (data_) return data_;
    if (json_.empty()) {
        // Commit fills json_ as well, so afterwards Json() returns the encoded empty document.
        Commit(std::make_shared<CutsceneData>());
        return data_;
    }
    const auto data = std::make_shared<CutsceneData>();
    std::vector<std::string> problems;
    if (const auto text = JsonText::Parse(json_, JsonText::NewerContent))
        text->Top().Read(memberType<CutsceneData>, data.get(), problems);
    else
        problems.push_back(text.error());
    // Only the first problem is reported. data_ is still null here, and a partly read document is
    // dropped.
    if (!problems.empty())
        return std::unexpected("Cutscene " + name_ + " failed to deserialize " + problems.front());
    LogUnknownKinds(name_, *data);
    return data_ = data;
}

CutsceneAsset::DataOrError CutsceneAsset::SetFromJson(std::string json) {
    json_ = std::move(json);
    return ForceReload();
}

CutsceneAsset::DataOrError CutsceneAsset::ForceReload() {
    // Scenes that already hold the old document keep it alive through their own pointers.
    data_ = nullptr;
    return Data();
}

void CutsceneAsset::Commit(std::shared_ptr<const CutsceneData> changed) {
    // The order matters: after the move, changed is empty, so the text is encoded from data_.
    data_ = std::move(changed);
    json_ = JsonSerializer::Encode(*data_);
}
