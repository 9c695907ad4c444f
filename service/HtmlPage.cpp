/*
 * Builds the service's page as HTML text. The methods append to one string in the order of the
 * calls, and Document puts the frame around it. Two flags remember whether a section or a group of
 * actions is still open, so callers never close anything themselves. SetPlayers must be called
 * before the actions that need a player, because each form is written with the players known at
 * that moment. Links and forms carry a key made for the path they lead to.
 */
#include "HtmlPage.h"

#include "engine/web/game_service.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"

#include <algorithm>

std::string EscapeHtml(std::string_view text) {
    // One pass over the text, so the "&" of an added "&lt;" isn't escaped again.
    std::string html;
    for (const char c : text) switch (c) {
            case '&': html += "&amp;"; break;
            case '<': html += "&lt;"; break;
            case '>': html += "&gt;"; break;
            case '"': html += "&quot;"; break;
            default: html += c;
        }
    return html;
}

std::string Ago(std::int64_t then) {
    // Units are rounded down: 7199 seconds are "1 h ago". "yesterday" means from 24 to 48 hours,
    // not the calendar day. A time in the future gives a negative number, and so "now".
    const std::int64_t seconds = DateHelper::UnixNow() - then;
    if (seconds < 60) return "now";
    if (seconds < 3600) return Format("{0} min ago", seconds / 60);
    if (seconds < 86400) return Format("{0} h ago", seconds / 3600);
    const std::int64_t days = seconds / 86400;
    return days == 1 ? "yesterday" : Format("{0} days ago", days);
}

// Closes an open group of actions first, so that other content lands after it. That's why Action
// and its helpers append to body_ directly: with Add, they would close their own group.
void HtmlPage::Add(std::initializer_list<std::string_view> parts) {
    EndActions();
    for (const std::string_view part : parts) body_ += part;
}

void HtmlPage::EndActions() {
    // Clears the flag in the same step, so the group is closed only once.
    if (std::exchange(isAmongActions_, false)) body_ += "</div>\n";
}

// Long texts are cut short, and unfold with a click.
static std::string AsCell(std::string_view text) {
    // Both are counted in bytes. Because the cut is well below the limit, unfolding shows at least
    // 16 more bytes.
    constexpr std::size_t longest = 70, shown = 55;
    if (text.size() <= longest) return EscapeHtml(text);
    // If a two-byte character takes up bytes 54 and 55, the end moves back to 54 and the character
    // is left out whole.
    std::size_t end = shown;
    while ((text[end] & 0xC0) == 0x80) --end;  // not in the middle of a character
    // The text is cut before it's escaped. The other way round, the cut could split an "&amp;".
    return "<details><summary>" + EscapeHtml(text.substr(0, end)) + "…</summary>" +
           EscapeHtml(text) + "</details>";
}

void HtmlPage::Numbers(const std::vector<std::pair<std::string, std::int64_t>>& all) {
    Add({"<p class=\"numbers\">"});
    for (const auto& [name, number] : all)
        Add({"<span><b>", std::to_string(number), "</b> ", EscapeHtml(name), "</span>"});
    Add({"</p>\n"});
}

void HtmlPage::Title(std::string_view text) {
    // Each title closes the section before it; Document closes the last one. What is added before
    // the first title is in no section.
    Add({hasSection_ ? "</section>\n" : "", "<section>\n<h2>", EscapeHtml(text), "</h2>\n"});
    hasSection_ = true;
}

void HtmlPage::Text(std::string_view text) { Add({"<p>", EscapeHtml(text), "</p>\n"}); }

void HtmlPage::Table(const std::vector<std::string>& titles,
                     const std::vector<std::vector<std::string>>& rows) {
    Add({"<div class=\"wide\"><table>\n<tr>"});
    // HTML allows the end tags of cells and rows to be left out: the next cell or row ends the one
    // before.
    for (const std::string& title : titles) Add({"<th>", EscapeHtml(title)});
    for (const auto& row : rows) {
        Add({"\n<tr>"});
        for (const std::string& cell : row) Add({"<td>", AsCell(cell)});
    }
    Add({"\n</table></div>\n"});
}

// Returns the path with its key. Empty for addresses elsewhere, because loading those would tell
// other servers who is looking at this page.
std::string HtmlPage::LinkToOwnPage(std::string_view address) const {
    if (!GameService::IsServiceUrl(address)) return "";
    // Without the scheme, the browser asks the server that sent this page.
    const std::string_view path = address.substr(GameService::scheme.size());
    // Browsers read "//name/x" as a path on another server, so a leading slash alone isn't enough.
    if (!path.starts_with('/') || path.starts_with("//")) return "";
    // The key is made for the path before escaping, since the browser undoes the escaping before
    // it sends the request.
    return Format("{0}?{1}={2}", EscapeHtml(path), keyField, keys_(path));
}

// The link opens a new tab. Otherwise, going back to this page would resubmit the form that opened
// it.
void HtmlPage::Link(std::string_view text, std::string_view address) {
    if (const std::string own = LinkToOwnPage(address); !own.empty())
        Add({"<p><a href=\"", own, "\" target=\"_blank\">", EscapeHtml(text), "</a></p>\n"});
}

void HtmlPage::Picture(std::string_view address) {
    if (const std::string own = LinkToOwnPage(address); !own.empty())
        Add({"<a href=\"", own, "\" target=\"_blank\"><img src=\"", own,
             "\" height=\"180\" alt=\"\"></a>\n"});
}

static std::string Percent(double part) { return Format("{0:F2}%", part * 100); }

void HtmlPage::Bars(std::string_view label, const std::vector<Span>& spans,
                    std::optional<double> mark) {
    Add({"<div class=\"bar\">"});
    for (const Span& span : spans) {
        // The end is limited by the start, so the width can't be negative. A span from -0.2 to 0.3
        // is drawn from 0% with a width of 30%, and one beyond 1 gets no width.
        const double from = std::clamp(span.from, 0.0, 1.0), to = std::clamp(span.to, from, 1.0);
        Add({"<i style=\"left: ", Percent(from), "; width: ", Percent(to - from), "\"></i>"});
    }
    if (mark) Add({"<b style=\"left: ", Percent(*mark), "\"></b>"});
    Add({"<span>", EscapeHtml(label), "</span></div>\n"});
}

void HtmlPage::AddField(const CommandArgument& argument, std::string_view value, bool isLong) {
    const std::string name = EscapeHtml(argument.name);
    // The tag stays open here, because a list of options still adds an attribute to it.
    body_ += "<input name=\"arg." + name + "\" placeholder=\"" + name + "\" value=\"" +
             EscapeHtml(value) + (isLong ? "\" class=\"long\"" : "\"");
    const auto options = argument.options ? argument.options() : std::vector<std::string>();
    if (options.empty()) return void(body_ += ">");
    // The page has grown by the time another field is added, so its length gives each list an id
    // of its own.
    const std::string id = "options" + std::to_string(body_.size());
    body_ += " list=\"" + id + "\"><datalist id=\"" + id + "\">";
    for (const std::string& option : options)
        body_ += "<option value=\"" + EscapeHtml(option) + "\">";
    body_ += "</datalist>";
}

// The name goes in as it is, so callers must escape it, as Action does for the names of arguments.
void HtmlPage::Hide(const std::string& name, std::string_view value) {
    body_ += "<input type=\"hidden\" name=\"" + name + "\" value=\"" + EscapeHtml(value) + "\">";
}

void HtmlPage::AddPlayers() {
    // With one player there is nothing to choose, so the id is sent unseen. With none, the form
    // has no "player" field at all.
    if (players_.size() == 1) return Hide("player", players_[0].first);
    if (players_.empty()) return;
    body_ += "<select name=\"player\">";
    for (const auto& [id, called] : players_)
        body_ += "<option value=\"" + EscapeHtml(id) + "\">" + EscapeHtml(called) + "</option>";
    body_ += "</select>";
}

void HtmlPage::Action(std::string_view name, const std::vector<std::string>& arguments) {
    const auto action = std::ranges::find(actions_, name, &ServiceAction::name);
    // An unknown name adds nothing to the page.
    if (action == actions_.end()) return;
    if (!std::exchange(isAmongActions_, true)) body_ += "<div class=\"actions\">";
    body_ += "<form method=\"post\" action=\"/do\">";
    Hide("from", "page");
    // Must be the key for the path that the form is sent to.
    Hide(keyField, keys_("/do"));
    Hide("action", name);
    std::string label(name);
    // With a value for each argument, the form is just a button that shows them in its label. With
    // fewer, there are fields to fill in: for two arguments and one value, the first field is
    // prefilled and the second empty. An action without arguments counts as complete.
    const bool isComplete = arguments.size() == action->arguments.size();
    for (std::size_t i = 0; i < action->arguments.size(); ++i) {
        const std::string value = i < arguments.size() ? arguments[i] : "";
        if (isComplete)
            Hide("arg." + EscapeHtml(action->arguments[i].name), value);
        else
            AddField(action->arguments[i], value,
                     action->hasRestOfLine && i + 1 == action->arguments.size());
        if (isComplete) label += " " + value;
    }
    if (action->scope == ServiceAction::Player) AddPlayers();
    body_ += "<button>" + EscapeHtml(label) + "</button> <small>" +
             EscapeHtml(action->description) + "</small></form>\n";
}

// Each second, service.js sends the form "again" and replaces what is in <main>. Without these two,
// the page wouldn't change until it's reloaded.
std::string HtmlPage::Document(std::string_view said) const {
    std::string html = R"(<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>The service · The Harbour Tailor</title>
<link rel="icon" href="/page/icon.svg">
<link rel="stylesheet" href="/page/page.css">
<link rel="stylesheet" href="/page/service.css">
<script src="/page/service.js" defer></script>
<h1>The Harbour Tailor's service</h1>
<p>This service stands in for the game's servers. Play next to this page, and watch the requests arrive.</p>
)";
    // This form and the message below stand outside <main>, so they remain when its content is
    // replaced.
    html += Format(
        "<form id=\"again\" method=\"post\" action=\"/\"><input type=\"hidden\" "
        "name=\"{0}\" value=\"{1}\"></form>\n",
        keyField, keys_("/"));
    if (!said.empty()) html += "<p class=\"said\" role=\"status\">" + EscapeHtml(said) + "</p>\n";
    html += "<main>\n" + body_;
    // The group lies inside the section, so it's closed first. The tags go into the local copy:
    // body_ and the flags don't change, and more can be added afterwards.
    if (isAmongActions_) html += "</div>\n";
    if (hasSection_) html += "</section>\n";
    return html + "</main>\n</html>\n";
}

std::string RedirectPage(std::string_view address,
                         const std::vector<std::pair<std::string, std::string>>& fields) {
    std::string html = Format(R"(<!doctype html>
<html lang="en">
<meta charset="utf-8">
<title>The service · The Harbour Tailor</title>
<form method="post" action="{0}">
)",
                              EscapeHtml(address));
    // Only the values are escaped, so the names must be plain text that fits into an attribute.
    for (const auto& [name, value] : fields)
        html +=
            Format("<input type=\"hidden\" name=\"{0}\" value=\"{1}\">\n", name, EscapeHtml(value));
    // The button is for browsers that don't run the script.
    return html +
           "<button>Open the service's page</button>\n</form>\n"
           "<script>document.forms[0].submit()</script>\n</html>\n";
}
