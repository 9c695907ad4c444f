# The program that shows notices while the game is closed only uses this module.
game_module(PACKAGES dbus-1)
