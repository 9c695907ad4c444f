#include "preferences.h"

#include "foundation/files/file_system.h"
#include "foundation/log/log.h"
#include "foundation/records/json_text.h"

static const LogCategory files{"Files"};

std::expected<Preferences, std::string> Preferences::Open(std::string file) {
    Preferences preferences(std::move(file));
    const std::string& path = preferences.file_;
    if (!FileSystem::FileExists(path)) return preferences;
    const auto text = FileSystem::ReadAllBytes(path);
    if (!text) return std::unexpected(text.error());
    auto values = JsonSerializer::Decode<Json>(*text);
    if (values && values->Is() == Json::Kind::Table) {
        preferences.values_ = std::move(*values);
        return preferences;
    }
    Log::Error(files, "\"{0}\" is damaged and put aside: {1}", path,
               values ? "it holds no table" : values.error());
    const std::string aside = path + ".damaged";
    auto moved = FileSystem::DeleteFile(aside);
    if (moved) moved = FileSystem::MoveFile(path, aside);
    if (!moved) return std::unexpected(std::move(moved.error()));
    return preferences;
}

const Json* Preferences::Find(std::string_view key, Json::Kind kind) const {
    const Json* const value = values_.Find(key);
    return value && value->Is() == kind ? value : nullptr;
}

std::string Preferences::Text(std::string_view key, std::string_view otherwise) const {
    const Json* const value = Find(key, Json::Kind::Text);
    return value ? value->Text() : std::string(otherwise);
}

int Preferences::Whole(std::string_view key, int otherwise) const {
    const Json* const value = Find(key, Json::Kind::Whole);
    return value ? int(value->Whole()) : otherwise;
}

float Preferences::Number(std::string_view key, float otherwise) const {
    const Json* value = Find(key, Json::Kind::Number);
    if (!value) value = Find(key, Json::Kind::Whole);  // 2.0 is stored as 2
    return value ? float(value->Number()) : otherwise;
}

bool Preferences::Has(std::string_view key) const {
    const Json* const value = values_.Find(key);
    return value && value->Is() != Json::Kind::Null;
}

void Preferences::Delete(std::string_view key) {
    if (Has(key)) Set(key, Json());
}

void Preferences::Set(std::string_view key, Json value) {
    values_.Set(key, std::move(value));
    changed_ = true;
}

std::expected<void, std::string> Preferences::Save() {
    auto written = FileSystem::WriteAllBytes(file_, JsonSerializer::Encode(values_));
    if (written) changed_ = false;
    return written;
}
