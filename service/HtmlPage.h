// The service's page, in the look of the legal ones.
#pragma once
#include "Page.h"
#include "Subject.h"

#include <functional>

class HtmlPage final : public Page {
public:
    // What opens a path of the service, in a field of this name.
    static constexpr const char* keyField = "owner";
    using Keys = std::function<std::string(std::string_view path)>;
    HtmlPage(Keys keys, const std::vector<ServiceAction>& actions)
        : keys_(std::move(keys)), actions_(actions) {}

    // Whom actions may be for: ids of devices, and what they are called.
    void SetPlayers(std::vector<std::pair<std::string, std::string>> players) {
        players_ = std::move(players);
    }

    // What the service has of each thing, above all else.
    void Numbers(const std::vector<std::pair<std::string, std::int64_t>>& all);

    void Title(std::string_view text) override;
    void Text(std::string_view text) override;
    void Table(const std::vector<std::string>& titles,
               const std::vector<std::vector<std::string>>& rows) override;
    void Link(std::string_view text, std::string_view address) override;
    void Picture(std::string_view address) override;
    void Bars(std::string_view label, const std::vector<Span>& spans,
              std::optional<double> mark) override;
    void Action(std::string_view name, const std::vector<std::string>& arguments = {}) override;

    // The whole document, with what the last action said.
    std::string Document(std::string_view said) const;

private:
    void Add(std::initializer_list<std::string_view> parts);
    void Hide(const std::string& name, std::string_view value);
    std::string Own(std::string_view address) const;
    void AddPlayers();
    void AddField(const CommandArgument& argument, std::string_view value, bool isLong);
    void EndActions();

    const Keys keys_;
    const std::vector<ServiceAction>& actions_;
    std::vector<std::pair<std::string, std::string>> players_;
    std::string body_;
    bool hasSection_ = false, isAmongActions_ = false;
};

// Goes on to an address at once, by a form: so what it brings along stands in no list of processes,
// and in no history.
std::string LeadingPage(std::string_view address,
                        const std::vector<std::pair<std::string, std::string>>& fields);

// "<" becomes "&lt;": a text as it is, also between quotes.
std::string AsHtml(std::string_view text);
