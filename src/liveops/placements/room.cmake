game_module(LINKS analytics/events boot/di cloud/sync foundation/console ui/views/stack ui/views/toolkit)
