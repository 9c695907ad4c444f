game_module(LINKS boot/lifecycle cloud/sync economy/items foundation/console foundation/fibers ui/toolkit/languages persistence/settings persistence/store)
