game_module(LINKS economy/items foundation/records liveops/collections story/customization)
