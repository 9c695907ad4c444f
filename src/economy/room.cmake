game_module(LINKS analytics/events boot/di foundation/types persistence/settings ui/toolkit/languages)
