/*
 * Loads the first language on a priority list whose files can be read, then translates source
 * texts from it. Get looks up a key in the store, falls back to the source text and passes the
 * result through the language's formatters. A downloaded bundle is merged over the loaded texts by
 * UpdateTranslations. The store, the current language and the culture of the number formatter are
 * set together, so that they describe the same language.
 */
#include "LocalizationRuntime.h"

#include "foundation/log/log.h"
#include "foundation/text/strings.h"

#include <ranges>

namespace {
constexpr LogCategory localization{"Localization"};
}

void LanguageFormatterPicker::AddFormatter(std::shared_ptr<const ILanguageFormatter> formatter) {
    formatters_.push_back(std::move(formatter));
}

// Keeps the order in which the formatters were added, which is also the order in which Get applies
// them.
std::vector<std::shared_ptr<const ILanguageFormatter>>
LanguageFormatterPicker::GetFormattersForLanguage(LanguageCode code) const {
    std::vector<std::shared_ptr<const ILanguageFormatter>> fitting;
    for (const auto& formatter : formatters_)
        if (formatter->DoesApplyToLanguage(code)) fitting.push_back(formatter);
    return fitting;
}

// A missing or empty file just gives an empty result, so that the next language can be tried. Only
// a file that is there but can't be read is logged.
std::optional<TranslationStore> LocalizationRuntime::Load(LanguageCode code) const {
    const std::string texts = readText_(NameOf(code));
    const std::string keys = texts.empty() ? "" : readText_("Keys");
    if (keys.empty()) return {};
    auto store = ReadTranslations(code, texts, keys);
    if (store) return std::move(*store);
    Log::Error(localization, "The language file {0}", store.error());
    return {};
}

// If no language can be loaded, store_ ends up empty and Get returns the source texts.
void LocalizationRuntime::LoadBestFittingTranslations() {
    const auto priorities = LanguagePrioritiser::CreatePriorityList(desired_);
    Log::Info(localization, "System LanguageCode {0}", NameOf(desired_));
    const auto nameOf = [](LanguageCode code) { return NameOf(code); };
    Log::Info(localization, "Language priorities {0}",
              Joined(priorities | std::views::transform(nameOf), ","));
    for (const LanguageCode code : priorities) {
        store_ = Load(code);
        if (!store_) continue;
        current_ = code;
        // The formats follow the language that was really loaded, which may not be the desired
        // one.
        formatter_.SetCulture(code);
        // Makes the next Get choose the formatters again, because the old choice was for another
        // language.
        formattersKnown_ = 0;
        Log::Info(localization, "Loaded language {0}", NameOf(code));
        return;
    }
}

std::string LocalizationRuntime::Get(std::string_view sourceText, std::string_view context) {
    std::string text(sourceText);
    if (store_) {
        const std::string key = SourceInfoKeyGenerator::GenerateKey(sourceText, context);
        // A blank translation counts as untranslated, so the source text is shown instead.
        if (store_->IsTranslated(current_, key)) text = store_->GetTranslation(current_, key);
    }
    // Comparing counts is enough because formatters can be added to the picker but not removed.
    if (formattersKnown_ != picker_.Count()) {  // there are new formatters
        formattersKnown_ = picker_.Count();
        formatters_ = picker_.GetFormattersForLanguage(current_);
    }
    // Each formatter works on the result of the one before it. Source texts without a translation
    // are formatted too.
    for (const auto& formatter : formatters_) text = formatter->ApplyFormatting(text);
    return text;
}

void LocalizationRuntime::AddFormatter(std::shared_ptr<const ILanguageFormatter> formatter) {
    picker_.AddFormatter(std::move(formatter));
}

void LocalizationRuntime::UpdateTranslations(const IAssetBundleReader& assetBundle) {
    Log::Info(localization, "Received asset bundle");
    const std::string name = std::string(NameOf(current_)) + ".json";
    if (!assetBundle.Contains(name)) return;
    const std::string texts = assetBundle.GetTextAssetContents(name);
    const std::string keys = assetBundle.GetTextAssetContents("Keys.json");
    if (texts.empty() || keys.empty()) return;
    // The files are read completely before store_ is touched, so a broken download leaves the
    // loaded texts as they were.
    const auto update = ReadTranslations(current_, texts, keys);
    if (!update)
        return Log::Error(localization, "The downloaded language file {0}", update.error());

    Log::Info(localization, "Loaded language from asset bundle: {0}", NameOf(current_));
    // A download can still supply texts when no shipped language could be loaded.
    if (!store_) store_.emplace();
    // Replaces texts with the same key and keeps those that the bundle doesn't have.
    for (const auto& [code, translations] : *update)
        for (const auto& [key, text] : translations) store_->SetTranslation(code, key, text);
}
