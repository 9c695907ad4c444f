// Looks up texts in the language that was loaded at the start.
#pragma once
#include "ILanguageFormatter.h"
#include "StringFormatter.h"
#include "TranslationStore.h"

#include <functional>
#include <optional>

// The text files in a downloaded archive, by name.
struct IAssetBundleReader {
    virtual ~IAssetBundleReader() = default;
    virtual bool Contains(const std::string& assetName) const = 0;
    virtual std::string GetTextAssetContents(const std::string& assetName) const = 0;
};

// LoadBestFittingTranslations has to run before Get can translate from the shipped files. Until
// then, Get returns the source text, though formatted.
struct ILocalizationRuntime {
    virtual ~ILocalizationRuntime() = default;
    virtual LanguageCode CurrentLanguageCode() const = 0;
    // The word class is needed because the method hides the type of the same name in this scope.
    virtual class StringFormatter& StringFormatter() = 0;
    virtual void UpdateTranslations(const IAssetBundleReader& assetBundle) = 0;
    virtual std::string Get(std::string_view sourceText, std::string_view context) = 0;
    virtual void LoadBestFittingTranslations() = 0;
    // May be called after loading as well, since the next Get notices the new formatter.
    virtual void AddFormatter(std::shared_ptr<const ILanguageFormatter> formatter) = 0;
};

class LanguageFormatterPicker : public ILanguageFormatterPicker {
public:
    void AddFormatter(std::shared_ptr<const ILanguageFormatter> formatter) override;
    std::vector<std::shared_ptr<const ILanguageFormatter>> GetFormattersForLanguage(
        LanguageCode code) const override;
    // Grows with each added formatter, which is how LocalizationRuntime finds out that its own
    // list is outdated.
    int Count() const override { return int(formatters_.size()); }

private:
    std::vector<std::shared_ptr<const ILanguageFormatter>> formatters_;
};

class LocalizationRuntime : public ILocalizationRuntime {
public:
    // The text of a shipped language file, or of "Keys". Empty if there's no such file.
    using ReadText = std::function<std::string(std::string_view name)>;

    // Keeps a reference to the picker, which must therefore outlive this object.
    LocalizationRuntime(LanguageCode desired, ReadText readText,
                        ILanguageFormatterPicker& formatters)
        : desired_(desired), readText_(std::move(readText)), picker_(formatters) {}

    LanguageCode CurrentLanguageCode() const override { return current_; }
    class StringFormatter& StringFormatter() override { return formatter_; }
    void UpdateTranslations(const IAssetBundleReader& assetBundle) override;
    std::string Get(std::string_view sourceText, std::string_view context) override;
    void LoadBestFittingTranslations() override;
    void AddFormatter(std::shared_ptr<const ILanguageFormatter> formatter) override;

private:
    std::optional<TranslationStore> Load(LanguageCode code) const;

    // What was asked for. The language in use is current_.
    LanguageCode desired_;
    ReadText readText_;
    ILanguageFormatterPicker& picker_;
    // Empty until a language is loaded or a download brings texts.
    std::optional<TranslationStore> store_;
    // Changes only when a language has been loaded successfully.
    LanguageCode current_ = LanguageCode::N;
    class StringFormatter formatter_;
    std::vector<std::shared_ptr<const ILanguageFormatter>> formatters_;  // for the current language
    // The picker's count when formatters_ was last filled. 0 forces a new choice if the picker has
    // formatters.
    int formattersKnown_ = 0;
};
