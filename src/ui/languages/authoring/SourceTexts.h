// Finds all texts that need translations: in the code, in templates, in data and on pages for
// browsers.
#pragma once
#include "engine/node/content_check.h"
#include "ui/languages/SourceInfoStore.h"

class SourceTexts : public IContentVisitor {
public:
    // Finds the literals passed to L::Get, even those in several pieces, and their context.
    void VisitCode(const std::string& path, std::string_view code);
    // Finds the texts between the tags of a page for browsers.
    void VisitPage(const std::string& path, std::string_view html);
    // Finds texts on nodes with an enabled LocalizedText, values for instantiators, and members
    // marked as source texts.
    void VisitTemplate(const std::string& path, Node& original) override;
    // Finds members marked as source texts.
    void VisitData(const std::string& path, const MemberType& type, void* record) override;

    const SourceInfoStore& All() const { return all_; }

private:
    void Add(std::string text, std::string context, const std::string& path);

    SourceInfoStore all_;
};
