// The toolkit's settings and its list of views, from "ZenthraUI Project Settings" in content/.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/records/members.h"
#include "foundation/values/vector.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

struct UIProjectSettings {
    static constexpr const char* RESOURCE_PATH = "ZenthraUI Project Settings";
    static constexpr const char* DEFAULT_SHADER = "Unlit/Transparent Colored";

    struct ViewInfo {
        // The first must be the name of the C++ class; otherwise, ShowView<T> throws. The second is
        // the template's path, as in "Assets/Resources/Help/View.prefab".
        std::string FullTypeName, AssetPath;
        void Members(MemberList& m);
    };
    struct UIProjectSettingsData {
        std::map<std::string, ViewInfo> ViewInfosByName;
        void Members(MemberList& m);
        const ViewInfo* FindInfoWithType(const std::string& fullTypeName) const;
    };

    static const UIProjectSettings* Get();  // read once; null if the file is missing

    const UIProjectSettingsData& SettingsData() const;
    void Members(MemberList& m);

    Vector2 defaultElementSize{100, 100}, defaultViewSize{640, 960};
    float webPlayerAspectRatio = 1.3333334f;
    TemplatePath defaultAtlas, defaultFont, secondaryFont;
    TemplatePath defaultLayerAnimation;
    std::vector<TemplatePath> viewTemplates;
    std::string settingsDataSerialized;

private:
    mutable std::optional<UIProjectSettingsData> settingsData_;
};
