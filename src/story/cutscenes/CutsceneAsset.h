// A scene as it lies in an archive: a text, which is read when somebody first needs it.
#pragma once
#include <expected>
#include <memory>
#include <string>

struct CutsceneData;

class CutsceneAsset {
public:
    // What is wrong with the text, or a document that all share who play it.
    using Document = std::expected<std::shared_ptr<const CutsceneData>, std::string>;

    explicit CutsceneAsset(std::string name, std::string json = {})
        : name_(std::move(name)), json_(std::move(json)) {}

    // An empty text is an empty scene. One that can't be read is tried again the next time.
    Document Data();
    Document SetFromJson(std::string json);
    Document ForceReload();
    void Commit(std::shared_ptr<const CutsceneData> changed);  // also writes the text anew

    const std::string& Name() const { return name_; }
    const std::string& Json() const { return json_; }

private:
    std::string name_, json_;
    std::shared_ptr<const CutsceneData> data_;
};
