const alias = {'^@/(.*)$': '<rootDir>/src/$1', '^@assets/(.*)$': '<rootDir>/assets/$1'};

// Tests of the app reach the backend with Node's own fetch; Expo's needs a phone.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// The app's own files go through React Compiler here too: it keeps what would change without it.
const caller = {name: 'metro', bundler: 'jest', platform: 'ios', supportsReactCompiler: true};

module.exports = {
  projects: [
    {
      displayName: 'app',
      preset: 'jest-expo',
      resolver: 'react-native-worklets/jest/resolver',
      transform: {'^(?!.*/node_modules/).+\\.tsx?$': ['babel-jest', {caller}]},
      roots: ['<rootDir>/src'],
      setupFilesAfterEnv: ['<rootDir>/src/testSetup.ts'],
      moduleNameMapper: {
        ...alias,
        '^@react-native-async-storage/async-storage$':
          '@react-native-async-storage/async-storage/jest/async-storage-mock',
      },
    },
    {
      displayName: 'backend',
      testEnvironment: 'node',
      transform: {'\\.ts$': ['babel-jest', {presets: ['babel-preset-expo']}]},
      roots: ['<rootDir>/supabase', '<rootDir>/local-backend'],
      moduleNameMapper: alias,
    },
  ],
};
