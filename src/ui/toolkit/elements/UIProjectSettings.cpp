#include "UIProjectSettings.h"

#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"

#include <algorithm>

void UIProjectSettings::ViewInfo::Members(MemberList& m) {
    m("TypeName", FullTypeName);
    m("AssetPath", AssetPath);
}

void UIProjectSettings::UIProjectSettingsData::Members(MemberList& m) {
    m("ViewInfoByName", ViewInfosByName);
}

const UIProjectSettings::ViewInfo* UIProjectSettings::UIProjectSettingsData::FindInfoWithType(
    const std::string& fullTypeName) const {
    for (const auto& [name, info] : ViewInfosByName)
        if (info.FullTypeName == fullTypeName) return &info;
    return nullptr;
}

void UIProjectSettings::Members(MemberList& m) {
    m("defaultElementSize", defaultElementSize);
    m("defaultViewSize", defaultViewSize);
    m("webPlayerAspectRatio", webPlayerAspectRatio);
    m("defaultAtlas", defaultAtlas);
    m("defaultFont", defaultFont);
    m("secondaryFont", secondaryFont);
    m("defaultLayerAnimation", defaultLayerAnimation);
    m("viewTemplates", viewTemplates);
    m("settingsDataSerialized", settingsDataSerialized);
}

const UIProjectSettings* UIProjectSettings::Get() {
    return Templates::Current().FindData<UIProjectSettings>(RESOURCE_PATH);
}

const UIProjectSettings::UIProjectSettingsData& UIProjectSettings::SettingsData() const {
    if (settingsData_) return *settingsData_;
    settingsData_.emplace();
    if (settingsDataSerialized.empty()) return *settingsData_;
    if (auto data = JsonSerializer::Decode<UIProjectSettingsData>(settingsDataSerialized))
        settingsData_ = std::move(*data);
    else
        Log::Error(LogCategory{"Toolkit"}, "{0}: {1}", RESOURCE_PATH, data.error());
    return *settingsData_;
}
