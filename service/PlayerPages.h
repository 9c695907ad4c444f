// Pages of content/Pages, as players read them in their browser.
#pragma once
#include "WebServer.h"
#include "ui/languages/BrowserPage.h"

// By its code, as in "PT_BR" or "pt-br". English, where there are no texts of it.
BrowserPage::Language PageLanguage(const std::string& code);

// In the language that the game has added to the address. Also what such a page needs.
ServiceAnswer PlayerPage(const ServiceRequest& asked, std::string_view file);

// Behind a form: leads to another page, so that nothing is sent again when that is loaded anew.
ServiceAnswer LeadOn(const ServiceRequest& asked, std::string_view path);
