// The service's page. It looks like the legal pages.
#pragma once
#include "Page.h"
#include "Subject.h"

#include <functional>

class HtmlPage final : public Page {
public:
    // The form field for the key that gives access to a path of the service.
    static constexpr const char* keyField = "owner";
    using Keys = std::function<std::string(std::string_view path)>;
    HtmlPage(Keys keys, const std::vector<ServiceAction>& actions)
        : keys_(std::move(keys)), actions_(actions) {}

    // The players for whom actions can be run: the ids of their devices, and names to show.
    void SetPlayers(std::vector<std::pair<std::string, std::string>> players) {
        players_ = std::move(players);
    }

    // The line at the top, such as "3 devices".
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

    // The whole document. said is the result of the last action.
    std::string Document(std::string_view said) const;

private:
    void Add(std::initializer_list<std::string_view> parts);
    void Hide(const std::string& name, std::string_view value);
    std::string LinkToOwnPage(std::string_view address) const;
    void AddPlayers();
    void AddField(const CommandArgument& argument, std::string_view value, bool isLong);
    void EndActions();

    const Keys keys_;
    const std::vector<ServiceAction>& actions_;
    std::vector<std::pair<std::string, std::string>> players_;
    std::string body_;
    bool hasSection_ = false, isAmongActions_ = false;
};

// A page that submits a form to an address as soon as it loads. That way, the fields don't show up
// in the process list or the browser's history.
std::string RedirectPage(std::string_view address,
                         const std::vector<std::pair<std::string, std::string>>& fields);

// Escapes a text: "<" becomes "&lt;". Also works inside attributes in double quotes.
std::string EscapeHtml(std::string_view text);
