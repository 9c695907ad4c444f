game_module(LINKS analytics/events boot/di foundation/random foundation/types persistence/settings ui/toolkit/languages)
