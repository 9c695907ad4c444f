game_module(LINKS boot/di level/session rewards/core ui/views/elements)
