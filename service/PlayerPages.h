// The pages in content/Pages, which players read in their browser.
#pragma once
#include "WebServer.h"
#include "ui/languages/BrowserPage.h"

// Takes a code such as "PT_BR" or "pt-br". Returns English if the game has no texts in that
// language.
BrowserPage::Language PageLanguage(const std::string& code);

// Returns a page in the language given in the address, or a file that pages need.
ServiceAnswer PlayerPage(const ServiceRequest& asked, std::string_view file);

// Redirects to another page after a form was sent, so that reloading doesn't send it again.
ServiceAnswer RedirectTo(const ServiceRequest& asked, std::string_view path);
